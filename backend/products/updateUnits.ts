import { run } from '../core/database/database.ts';
import { UNITS } from './kitchenUnits.ts';

/** Runs at every start, so that older databases get the units that are new in this version. */
export function updateUnits() {
  for (const [name, unit] of Object.entries(UNITS)) {
    run`
      INSERT OR IGNORE INTO units (name, pluralName, unitType, gramsOrMl)
      VALUES (${name}, ${unit.plural}, ${'type' in unit ? unit.type : null},
      ${'gramsOrMl' in unit ? unit.gramsOrMl : null})`;
  }
}

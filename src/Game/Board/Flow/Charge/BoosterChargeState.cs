/*
 * Lists what BoosterChargeView.TriggerState accepts; GetTrigger there maps the values to animator
 * triggers, except NULL and freeze, which have none.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tallbrook.Board.Flow;

/// <summary>Named like the states of the charger's animator.</summary>
[SuppressMessage("Style", "IDE1006", Justification = "The animator's names.")]
public enum BoosterChargeState
{
    NULL = 0,
    air = 1,
    air_stop = 2,
    blastlvl1 = 3,
    blastlvl2 = 4,
    charge = 5,
    idle_blink = 6,
    idle_long = 7,
    spit = 8,
    freeze = 9,
    charge_end = 10,
}

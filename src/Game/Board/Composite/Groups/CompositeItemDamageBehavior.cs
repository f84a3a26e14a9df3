/*
 * Names the damage rules a template can choose; an unset field means Individual.
 */
namespace Tallbrook.Board.Composite;

public enum CompositeItemDamageBehavior
{
    Individual = 0,
    Cumulative = 3,
    Collective = 6,
}

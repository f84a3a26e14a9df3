/*
 * Names the forms a template can choose; an unset field means Free.
 */
namespace Tallbrook.Board.Composite;

public enum CompositeItemForm
{
    Free = 0,
    Linear = 3,
}

namespace Tallbrook.Board.Model.Components;

public enum CompositeItemForm
{
    Free = 0,
    Linear = 3,
}

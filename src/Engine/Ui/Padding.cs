namespace Tallbrook.Engine.Ui;

/// <summary>Free space inside the edges of a rect.</summary>
public readonly record struct Padding(float Left, float Right, float Top, float Bottom)
{
    public Padding(float all)
        : this(all, all, all, all)
    {
    }
}

using System.Numerics;

namespace Tallbrook.Engine.Ui;

/// <summary>A component that hears the mouse wheel over the graphics of its object and below.</summary>
public interface IWheelHandler
{
    void OnWheel(Vector2 notches);
}

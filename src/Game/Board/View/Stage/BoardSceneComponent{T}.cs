using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>A component of the board's scene of which there is one. Board systems find it by its class.</summary>
/// <typeparam name="T">The deriving class itself.</typeparam>
public abstract class BoardSceneComponent<T> : Component
    where T : BoardSceneComponent<T>
{
    protected override void OnCreated() => BoardScene.Container.Bind((T)this);
}

/*
 * Turns the calls that animation clips make by method name into C# events. BoosterChargeView
 * listens to OnSpit in AwaitSpit, to learn when a booster leaves the charger's mouth.
 */
using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

/// <summary>Passes on the events of the charger's clips.</summary>
[SuppressMessage("Style", "IDE1006", Justification = "Clips call the methods by these names.")]
public sealed class BoosterChargeCallbackListener : CallbackListener
{
    [PublicAPI]
    public event Action? OnBlast;

    public event Action? OnSpit;

    [DesignerCallable]
    public void blast() => OnBlast?.Invoke();

    [DesignerCallable]
    public void spit() => OnSpit?.Invoke();
}

using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Specials;

/// <summary>A light ball at work. Its graphic has been taken over.</summary>
internal sealed class LightBallRun(Item ball, GraphicHandle graphic) : IDisposable
{
    public const int TargetCapacity = 128;

    public Item Ball { get; } = ball;

    public int Cell { get; } = ball.Address.Slot;

    public GraphicHandle Graphic { get; } = graphic;

    public LightBallBehaviour View { get; } =
        ((PoolObject)GameSession.Current!.GraphicManager.GetGraphic(graphic).Target!).GetReference<LightBallBehaviour>()!;

    /// <summary>The colour that the ball fires at.</summary>
    public int Chain { get; set; } = int.MinValue;

    /// <summary>The item that the ball was swapped with, as long as it can't be matched.</summary>
    public Item PreventedItem { get; set; }

    /// <summary>Whether the ball has begun to shoot. From then on its colour stays out of pipes.</summary>
    public bool HasShot { get; set; }

    /// <summary>In the order in which the ball shoots at them.</summary>
    public UList<Item> Targets { get; } = new(TargetCapacity, Allocator.Persistent);

    /// <summary>Where propellers were told that a hit is on its way.</summary>
    public UList<int> PendingSlots { get; } = new(TargetCapacity, Allocator.Persistent);

    public void Dispose()
    {
        Targets.Dispose();
        PendingSlots.Dispose();
    }
}

/*
 * Scales the pressed item up and back through an offset on its graphic. A press creates the offset
 * and starts GrowAsync; a release, or a press on another item, hands it to ShrinkAsync, which
 * removes it at the end. Both loops call Approach once a frame, and m_currentOffset decides which
 * offset may still grow.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Lets the item under the player's finger swell.</summary>
public sealed class ItemTouchManager : GameSystem<ItemTouchManager>, IEventHandler<SlotPointerDownEvent>, IEventHandler<SlotPointerUpEvent>
{
    /// <summary>
    /// Each step covers only a part of the remaining way, so the loops need a distance at which to
    /// stop.
    /// </summary>
    private const float Tolerance = 0.001f;

    [Designer(Min = 1)]
    private float m_targetScale = 1.05f;

    /// <summary>How quickly items change their size: the share of the change that a second would bring at the first speed.</summary>
    [Designer(Min = 1, Max = 20)]
    private float m_sharpness = 10f;

    /// <summary>Of the item that is pressed.</summary>
    private OffsetHandle m_currentOffset;

    private ScaleOffsetManager Offsets => Session.GraphicManager.ScaleOffset;

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<SlotPointerDownEvent>(this);
        eventManager.AddListener<SlotPointerUpEvent>(this);
    }

    public void OnEventReceived(ref SlotPointerDownEvent evt)
    {
        // Returns before ReleaseCurrent, so a press that finds no item with a graphic leaves an
        // earlier one swollen until the finger is lifted.
        if (!Session.BoardManager.TryGetItem(evt.Slot, Layer.Default, out Item item)
            || !Session.GraphicManager.TryGetOwnedHandle(item, out GraphicHandle graphic))
        {
            return;
        }

        ReleaseCurrent();
        m_currentOffset = Offsets.Create(graphic);
        GrowAsync(m_currentOffset).Forget();
    }

    public void OnEventReceived(ref SlotPointerUpEvent evt) => ReleaseCurrent();

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_currentOffset = default;
    }

    private void ReleaseCurrent()
    {
        OffsetHandle offset = m_currentOffset;
        // Clearing the field stops GrowAsync, which would otherwise pull against ShrinkAsync on
        // the same offset.
        m_currentOffset = default;
        if (Offsets.IsValid(offset))
            ShrinkAsync(offset).Forget();
    }

    private async Promise GrowAsync(OffsetHandle offset)
    {
        while (offset == m_currentOffset && Approach(offset, m_targetScale))
        {
            if (!await Session.NextFrameAsync())
                return;
        }
    }

    private async Promise ShrinkAsync(OffsetHandle offset)
    {
        while (Approach(offset, 1f))
        {
            if (!await Session.NextFrameAsync())
                return;
        }

        // Also reached when the offset has become invalid on the way, hence the Try.
        Offsets.TryRemove(offset);
    }

    /// <returns>Whether the item, if it is still there, has some way to go.</returns>
    private bool Approach(OffsetHandle offset, float targetScale)
    {
        if (!Offsets.IsValid(offset))
            return false;
        // Reads the size back from the offset, so shrinking sets out from wherever growing got to.
        float scale = Offsets.GetValue(offset).X;
        // At sharpness 10 and a frame of 0.02 seconds a fifth of the way is covered: from 1
        // towards 1.05 come 1.01, then 1.018.
        scale += (targetScale - scale) * m_sharpness * TimeUtility.ClampedDeltaTime;
        Offsets.SetValue(offset, new Vector3(scale, scale, 1f));
        return MathF.Abs(targetScale - scale) > Tolerance;
    }
}

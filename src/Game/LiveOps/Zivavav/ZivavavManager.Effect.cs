/*
 * Plays the effect for collected items: an icon and a "+count" text pop in over a slot, pause,
 * then rise together while the icon fades. Collect starts it without waiting, so counting doesn't
 * depend on how far the effect has come. The designer values set its times, sizes and eases. With
 * the defaults it runs for 0.1 + (0.08 + 0.1) + 0.5 = 0.78 seconds.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.LiveOps;

public sealed partial class ZivavavManager
{
    /// <summary>
    /// The text is created with its font size divided by this: 38 / 80 = 0.475 by default.
    /// </summary>
    private const float FontSizePerCell = 80f;

    [Designer]
    private float m_collectIconStartDelay = 0.1f;

    [Designer]
    private float m_collectIconPauseDelay = 0.1f;

    [Designer]
    private float m_collectIconStartScale = 0.5f;

    [Designer]
    private float m_collectIconEndAlpha = 0.2f;

    [Designer]
    private float m_collectIconCollectDuration = 0.5f;

    [Designer]
    private float m_collectIconTextFontSize = 38f;

    [Designer]
    private Vector3 m_collectIconSpawnOffset = Vector3.Zero;

    [Designer]
    private Vector3 m_collectIconTargetOffset = Vector3.UnitY;

    [Designer]
    private Vector3 m_collectIconTextOffset = Vector3.Zero;

    [Designer]
    private JTEase m_collectIconAlphaEase = JTEase.InQuint;

    [Designer]
    private JTEase m_collectIconMoveEase = JTEase.InQuad;

    [Designer]
    private JTEase m_collectIconScaleEase = JTEase.OutBack;

    [Designer]
    private float m_collectIconScaleDuration = 0.08f;

    /// <summary>The item's picture and a number rise from the slot. A session that ends takes both with it.</summary>
    private async Promise AnimateCollectVisual(int slot, int count)
    {
        // The cast in the check below turns a negative slot into a huge number, so one comparison
        // rejects both ends of the range.
        GameSession session = Session;
        if (TargetIcon is not { } sprite || (uint)slot >= SlotCount)
            return;
        // Taken before the delay, so the effect belongs to the place that the slot had when the
        // items were counted.
        Vector3 position = session.BoardViewManager.GetSlotBoardPosition(slot) + m_collectIconSpawnOffset;
        if (!await session.WaitAsync(m_collectIconStartDelay))
            return;

        GraphicManager graphics = session.GraphicManager;
        session.GetSystem<StaticSpriteGraphicController>()!.CreateGraphic(sprite, 1, 1f, usesShadow: false, out GraphicHandle icon);
        session.GetSystem<TextGraphicController>()!.CreateGraphic(
            $"+{count}", out GraphicHandle text, position + m_collectIconTextOffset, m_collectIconTextFontSize / FontSizePerCell);
        graphics.SetPosition(icon, position, updateNow: true);
        PopIn(icon, 0, m_collectIconStartScale);
        PopIn(text, 1, 1f);
        if (!await session.WaitAsync(m_collectIconScaleDuration + m_collectIconPauseDelay))
            return;

        // The fade and both movements share one duration, so waiting for the text's movement below
        // covers the icon as well.
        graphics.AnimateColor(icon, Color.White.WithAlpha(m_collectIconEndAlpha), m_collectIconCollectDuration, m_collectIconAlphaEase);
        graphics.AnimatePositionBy(icon, m_collectIconTargetOffset, m_collectIconCollectDuration, m_collectIconMoveEase);
        if (!await session.WaitAsync(graphics.AnimatePositionBy(text, m_collectIconTargetOffset, m_collectIconCollectDuration, m_collectIconMoveEase)))
            return;

        // Colour and scale were changed by the effect, so both are put back before the handles are
        // given up.
        graphics.SetColor(icon, Color.White);
        Release(icon);
        Release(text);

        void PopIn(GraphicHandle part, int order, float scale)
        {
            // The text has order 1 and the icon 0, which keeps the number in front of the picture.
            graphics.SetSorting(part, BoardOrder.AboveHud with { OrderOffset = order });
            // Zero is applied at once, so the part can't be seen at full size before it grows.
            graphics.SetScale(part, Vector2.Zero, updateNow: true);
            graphics.AnimateScale(part, new Vector2(scale), m_collectIconScaleDuration, m_collectIconScaleEase);
        }

        void Release(GraphicHandle part)
        {
            graphics.SetScale(part, Vector2.One, updateNow: true);
            graphics.ReleaseGraphic(part);
        }
    }
}

using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Specials;

/// <content>What happens to the items that the ball shoots at.</content>
public sealed partial class LightBallBehaviour
{
    /// <summary>Lies on a special piece that a ball has made. The instances refer to their effect.</summary>
    [BoardPool(capacity: 16)]
    public static readonly PoolTemplate OverlayTemplate = new("light_ball_overlay", PrefabPool.NeverReturn, static root =>
        root.CustomReference = ParticleSystem.Add(
            root.SceneObject, EngineHost.Current.Assets.Get<LightBallLook>("look/light_ball").Conversion, SortingUtility.BoardEffect));

    /// <summary>The seconds in which the last sparkles of an overlay fade.</summary>
    private const float OverlayLingerDuration = 1f;

    /// <summary>How hard a spark pushes its target.</summary>
    private const float Recoil = -256f;

    private const float ShakeDuration = 0.25f;

    /// <summary>A new special piece waits for its turn where it was made.</summary>
    private const BoardFlags ConvertedFlags =
        BoardFlags.DisableSelfFall | BoardFlags.DisableLinearFall | BoardFlags.DisableCrossFall | BoardFlags.DisableSpawn;

    private static readonly Color s_charged = new(1.05f, 1.05f, 1.05f);

    private readonly List<PoolObject> m_boosterOverlays = [];

    /// <summary>Shoots at an item, which trembles from then on. Ends a moment after the hit.</summary>
    public async Promise AddTarget(Item item)
    {
        GameSession session = GameSession.Current!;
        Vector3 direction = await ShootProjectileAsync(session, item);
        if (!session.IsCurrent || !item.IsValid || !session.GraphicManager.TryGetOwnedHandle(item, out GraphicHandle graphic))
            return;
        item.AddFlags(BoardFlags.DisableSlotFall);
        PlayItemHitFeedback();
        Charge(session, item, graphic, direction);
        await Promise.Wait(ShakeDuration);
    }

    /// <summary>Shoots at an item, which becomes a special piece. Ends when that stands in its place.</summary>
    /// <param name="cells">Gets the cell of the new piece.</param>
    /// <param name="pulses">Gets the tween that lets it pulsate until somebody stops it.</param>
    public async Promise AddConversionTarget(Item item, ItemTemplateId templateId, UList<int> cells, UList<TweenHandle> pulses)
    {
        GameSession session = GameSession.Current!;
        if (!await session.WaitAsync(ShootProjectileAsync(session, item)) || !item.IsValid)
            return;
        PlayItemHitFeedback();
        int slot = item.Address.Slot;
        cells.Add(slot);
        session.ItemManager.DestroyItem(item);
        ItemTemplate template = session.ItemDatabase.GetItemTemplate(templateId);
        Item piece = session.ItemManager.BeginCreateItem();
        piece.AddFlags(ConvertedFlags);
        template.RuntimeInitialize(piece, new ItemAddress(slot, template.Layer), session, isInternal: false);
        session.ItemManager.EndCreateItem(piece, isInternal: false);
        session.GraphicManager.BringToFront(piece);
        pulses.Add(session.GraphicManager.AnimateScaleBy(session.GraphicManager.GetOwnedHandle(piece), new Vector2(1.125f), 0.125f, JTEase.InOutSine)
            .SetLoops(TweenLoopType.Yoyo, -1));
        PoolObject overlay = PrefabPool.Rent(OverlayTemplate);
        overlay.Transform.Position = session.BoardViewManager.GetSlotWorldPosition(slot);
        overlay.GetReference<ParticleSystem>()!.Play();
        m_boosterOverlays.Add(overlay);
    }

    [DesignerCallable]
    public void PlayItemHitFeedback() => m_look.ItemHitFeedback?.Play();

    public void ReleaseBoosterOverlays()
    {
        foreach (PoolObject overlay in m_boosterOverlays)
        {
            overlay.GetReference<ParticleSystem>()!.Stop();
            overlay.Release(OverlayLingerDuration);
        }

        m_boosterOverlays.Clear();
    }

    /// <summary>The first one stands for chains that have none.</summary>
    [PublicAPI]
    public Gradient GetGradient(ChainId chain) => m_look.Gradients[Math.Max(m_look.Chains.IndexOf(chain), 0)];

    /// <inheritdoc cref="GetGradient"/>
    [PublicAPI]
    public Gradient GetGradient2(ChainId chain) => m_look.Gradients2[Math.Max(m_look.Chains.IndexOf(chain), 0)];

    private void Charge(GameSession session, Item item, GraphicHandle handle, Vector3 direction)
    {
        GraphicManager graphics = session.GraphicManager;
        graphics.SetPosition(handle, session.BoardViewManager.GetItemWorldPosition(item), updateNow: true);
        ItemGlowManager glows = session.GetSystem<ItemGlowManager>()!;
        glows.SetGlow(handle, material: glows.SharpGlowMaterialTemplate);
        graphics.SetSorting(handle, BoardOrder.Charged);
        graphics.AnimateColor(handle, s_charged, 0.2f, JTEase.OutQuad).SetLoops(TweenLoopType.Yoyo, 1);
        graphics.AnimateScaleBy(handle, new Vector2(1.075f), 0.2f, JTEase.InOutQuad).SetLoops(TweenLoopType.Yoyo, -1);
        ref Graphic graphic = ref graphics.GetGraphic(handle);
        if (graphic.Transform!.SceneObject.TryGetComponent(out SquashAndStretch? squash))
            squash.AddEnergy(direction * Recoil);
        // It ends with the graphic.
        graphic.CustomTweenHandle.Kill();
        graphic.CustomTweenHandle = graphic.Transform.JTShakeLocalPosition(
            new Vector3(new Vector2(m_look.PosShakeStrength), 0f), m_look.PosShakePeriod, ShakeDuration, JTEase.Linear, JTEase.Linear, randomization: 0.5f)
            .SetLoops(TweenLoopType.Yoyo, -1);
    }

    /// <returns>The direction in which the spark came in.</returns>
    private async Promise<Vector3> ShootProjectileAsync(GameSession session, Item item)
    {
        PoolObject spark = PrefabPool.Rent(LightBallProjectile.Template);
        Vector3 target = session.BoardViewManager.GetSlotWorldPosition(item.Address.Slot);
        Color color = session.ItemDatabase.TryGetItemChain(item.Chain, out ItemChain? chain) && chain.Flags.ContainsAny(BoardFlags.LinkItem)
            ? chain.Color
            : Color.White;
        Vector3 direction = await spark.GetReference<LightBallProjectile>()!.FireAsync(session, Transform.Position with { Z = 0f }, target, item.Chain, color);
        if (session.IsCurrent)
            spark.Release(m_look.ReleaseAfterReachTargetDelay);
        return direction;
    }
}

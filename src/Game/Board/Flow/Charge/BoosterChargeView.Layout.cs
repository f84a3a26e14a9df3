/*
 * Builds the charger's bar and puppet and fills the fields that the rest of the view works with.
 * Add creates the root, and Build hangs onto it the background with its two fills, the lock, the
 * button, the frog with his clip listener and blink callback, and the glitter that shows
 * availability. Build has to be done before OnCreated runs, since that already needs the collected
 * particle systems.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Board.Flow;

/// <content>A frog on a bar.</content>
public sealed partial class BoosterChargeView
{
    private static readonly Vector2 s_barSize = new(260f, 52f);
    /// <summary>
    /// Static fields are initialised in the order they are written, so this has to stay below
    /// s_barSize. 260 by 52 less 12 each way gives 248 by 40, a margin of 6 all round.
    /// </summary>
    private static readonly Vector2 s_fillSize = s_barSize - new Vector2(12f);

    private readonly List<ParticleSystem> m_availableParticles = [];
    private BoosterChargeSettings m_settings = null!;
    private SkeletalAnimatorHelper m_mecanimHelper = null!;
    private BoosterChargeCallbackListener m_callbackListener = null!;
    private UiImage m_fillImageBackground = null!;
    private UiImage m_fillImage = null!;
    private UiImage m_predictionFillImage = null!;
    private UiImage m_lockImage = null!;

    /// <param name="parent">In a canvas that lies below order 0 of the effects' layer.</param>
    /// <param name="place">Of the bar's middle.</param>
    public static BoosterChargeView Add(Transform parent, Vector2 place)
    {
        SceneObject root = parent.AddRect("Booster charge", place, s_barSize).SceneObject;
        return root.AddComponent<BoosterChargeView>(view => view.Build(root, EngineHost.Current.Assets));
    }

    private void Build(SceneObject root, AssetStore assets)
    {
        m_settings = assets.Get<BoosterChargeSettings>("character/booster_charge");
        m_fillImageBackground = root.Transform.AddImage("ui/bar_body", Vector2.Zero, s_barSize);
        // Added before the solid fill, so that it lies beneath and shows just where the prediction
        // runs ahead.
        m_predictionFillImage = AddFill(alpha: 0.4f);
        m_fillImage = AddFill(alpha: 1f);
        m_lockImage = root.Transform.AddIcon("ui/lock", 120f, new Vector2(0f, 60f));
        m_lockImage.SceneObject.SetActive(false);
        root.AddComponent<Button>().Clicked.Add(OnButtonClicked);

        SceneObject charger = new("Charger", root.Transform);
        // Half the fill's height of 40 puts him 20 units above the bar's middle.
        charger.Transform.LocalPosition = new Vector3(0f, s_fillSize.Y / 2f, 0f);
        charger.Transform.LocalScale = new Vector3(UiImage.UnitsPerWorldUnit, UiImage.UnitsPerWorldUnit, 1f);
        m_mecanimHelper = assets.Get<PuppetRig>("puppets/frog").Build(charger);
        m_mecanimHelper.SetSorting(SortingUtility.BoardEffect, 0);
        // One listener serves both sides: the puppet's clips call it, and AwaitSpit subscribes to
        // it.
        m_mecanimHelper.CallbackListener = m_callbackListener = charger.AddComponent<BoosterChargeCallbackListener>();
        m_mecanimHelper.Animator.AddCallback("idle", m_settings.Blink);

        SceneObject glitter = new("Available", charger.Transform);
        glitter.Transform.LocalPosition = new Vector3(0f, 0.6f, 0f);
        ParticleSystem.Add(glitter, assets.Get<ParticleEffect>("effects/tool_glitter"), sortingOrder: 1);
        // Takes in the effect's nested systems too, even inactive ones, so that SetAvailable
        // switches them together.
        glitter.GetComponentsInChildren(m_availableParticles, includeInactive: true);
    }

    private UiImage AddFill(float alpha)
    {
        // As children of the background, the fills vanish with it when Prepare turns the bar off.
        UiImage fill = m_fillImageBackground.Transform.AddImage("hud/frog/fill", Vector2.Zero, s_fillSize);
        fill.Kind = ImageKind.FilledHorizontally;
        fill.FillAmount = 0f;
        fill.Color = Color.White.WithAlpha(alpha);
        return fill;
    }
}

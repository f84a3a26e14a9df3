/*
 * Runs the brew when a button of its view is pressed; no cell is chosen. Once BeginExecute has set
 * IsTargeting, StartBoosterExecution blocks input, holds the board unstable, picks the two chains
 * and starts the camera shake, the background fade and the recolouring side by side. Only the
 * length of the cauldron's animation decides when it goes on to count the use and end. IsTargeting
 * stays true until then, so m_isBrewing marks the time between.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.PowerUps;

/// <summary>Turns all items of the commonest colour into the second commonest. A button of its view starts it.</summary>
public sealed partial class PowerUp_Cauldron : PowerUpDefinition
{
    /// <summary>Where its view and its tutorial look for it in the bar.</summary>
    public const int BarIndex = 3;

    /// <summary>From the end of the cauldron's motion until the board goes on.</summary>
    private const float AfterglowSeconds = 1f;

    private static readonly int s_playAnimationHash = AnimatorHash.Of("shuffle_picker_anim");

    /// <summary>From the middle of the board's width to the cauldron.</summary>
    [Designer]
    private Vector3 m_animationStartOffset;

    [Designer]
    private Curve m_backgroundAlphaCurve = Curve.Constant(0f);

    [Designer(Min = 0)]
    private float m_backgrounDuration = 3.3f;

    [Designer]
    private CameraShakeParams m_inkDropCameraShakeParams;

    [Designer(Min = 0)]
    private float m_inkDropCameraShakeDelay = 1.5f;

    /// <summary>Other chains are brewed in the colours of the first one.</summary>
    [Designer]
    private ChainId[] m_colorChangeChainIds = [];

    /// <summary>One for each chain.</summary>
    [Designer]
    private Color[] m_colors = [];

    /// <inheritdoc cref="m_colors"/>
    [Designer]
    private Color[] m_vfxColors = [];

    private bool m_isBrewing;

    public override bool IgnoreMaskedBorder => true;

    private Vector3 BoardMiddle => new(Session.Level.Width * 0.5f, 0f, 0f);

    /// <summary>
    /// There must be a second commonest chain to turn into, so one chain or none is refused before
    /// it begins.
    /// </summary>
    public override bool CanBeginExecution() => ItemUtility.GetUniqueChainWithFlag(Session.BoardManager, BoardFlags.LinkItem) > 1;

    /// <summary>Keeps the player off the board until the new items stand. The use is counted at the end.</summary>
    public async Promise StartBoosterExecution(CauldronPowerUpView view, UiImage background)
    {
        // IsTargeting refuses a press outside an execution, m_isBrewing a second press during the
        // brew.
        if (!IsTargeting || m_isBrewing)
            return;

        m_isBrewing = true;
        Manager.LockCurrentPowerUp();
        using DisposableInputBlocker block = Session.InputManager.BlockInput(this);
        using DisposableInstability instability = Session.StabilityManager.AddInstability(view, preventTimeout: true);
        SendBoardActionStartedEvent();

        PoolObject picker = PrefabPool.Rent(PoolObjectTemplate);
        SkeletalAnimatorHelper puppet = picker.GetReference<SkeletalAnimatorHelper>()!;
        picker.Transform.Position = BoardMiddle + m_animationStartOffset;
        puppet.Animator.Play(s_playAnimationHash);
        PowerUpView bar = Session.SceneDependencyContainer.Resolve<PowerUpView>();
        bar.UnsetSelection(BarIndex, this, cancelled: false);
        bar.SetInProgress(BarIndex, false);

        // Both chains are read before the recolouring starts, since that changes the ranking. With
        // 12 red, 9 blue and 5 green items, red is the old chain and blue the new one.
        int oldChain = ItemUtility.GetMostCommonChainInLayer(Session.BoardManager, Layer.Default, BoardFlags.LinkItem).Chain;
        int newChain = ItemUtility.GetNthCommonChainInLayer(Session.BoardManager, Layer.Default, BoardFlags.LinkItem, 2).Chain;
        UpdatePickerColor(picker, newChain);
        SendSound();
        ShakeCameraAfterDelay().Forget();
        UpdateBackgroundAlpha(background).Forget();
        PlayLaserAnimations(oldChain, newChain).Forget();
        // Dispose sets Session and Manager to null, so nothing below may run once the wait reports
        // false.
        if (!await WaitAsync(puppet.GetAnimationLength(s_playAnimationHash, 0) + AfterglowSeconds))
            return;

        view.PostUse();
        // Must precede EndExecute, which removes the instability that this adds when
        // AddInstability is set. The one taken above lasts until the method returns.
        OnActionExecuted();
        picker.Release(0f);
        EndExecute();
        SendBoardActionFinishedEvent(0);
    }

    public override void EndExecute()
    {
        m_isBrewing = false;
        base.EndExecute();
    }

    protected override void SendStateChange(bool isEnabled, bool isInstant) =>
        EventManager.Global.SendEvent(new CauldronPowerUpStateChangeEvent(isEnabled, isInstant));

    private void UpdatePickerColor(PoolObject picker, int chainId)
    {
        // An unknown chain gives -1, which becomes 0, the first colour. m_colors needs at least
        // one entry, as Clamp throws when its upper limit is below the lower one, and m_vfxColors
        // must be no shorter.
        int index = Math.Clamp(Array.IndexOf(m_colorChangeChainIds, new ChainId(chainId)), 0, m_colors.Length - 1);
        foreach (SpriteRenderer sprite in picker.GetReferences<SpriteRenderer>())
            sprite.Color = m_colors[index].WithAlpha(sprite.Color.A);
        foreach (ParticleSystem particles in picker.GetReferences<ParticleSystem>())
            particles.OwnEffect().Color = Gradient.Constant(m_vfxColors[index].WithAlpha(particles.Effect.Color.Evaluate(0f).A));
    }

    private async Promise ShakeCameraAfterDelay()
    {
        if (await WaitAsync(m_inkDropCameraShakeDelay))
            Session.CameraManager.ShakeCamera(m_inkDropCameraShakeParams);
    }

    private async Promise UpdateBackgroundAlpha(UiImage background)
    {
        // Time is added before the curve is read, so the last reading lies at 1 or just past it.
        // Of 3.3 seconds, 1.65 read the curve at 0.5. A duration of 0 skips the loop, and the
        // division with it.
        for (float seconds = 0f; seconds < m_backgrounDuration;)
        {
            seconds += TimeUtility.ClampedDeltaTime;
            background.Color = background.Color.WithAlpha(m_backgroundAlphaCurve.Evaluate(seconds / m_backgrounDuration));
            if (!await Session.NextFrameAsync())
                return;
        }
    }
}

/*
 * Holds the board's sounds, which are set in the designer, and plays them through the scene's
 * AudioSourceController. The event handlers in the other half of the class pick a field and call
 * QueueAudio; the AudioData overload multiplies the clip's own volume and pitch by the caller's
 * and ends in the AudioClip overload. ResolveDependencies must have run before the first sound,
 * since it fetches the controller.
 */
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Board.View;

/// <summary>Makes the board heard.</summary>
public sealed partial class AudioManager : GameSystem<AudioManager>
{
    /// <summary>Kept when a session ends: some sounds come a little later.</summary>
    private AudioSourceController m_audioSourceController = null!;

    /// <summary>
    /// Used when an item's template has no DestroyedAudioClip.
    /// </summary>
    [Designer]
    private AudioData m_defaultItemDestroyedAudio = new();

    [Designer]
    private AudioData m_itemLandedAudio = new();

    [Designer]
    private AudioData m_goalReachedAudio = new();

    /// <summary>
    /// Launch, creation and explosion of a propeller are separate events with a sound each.
    /// </summary>
    [Designer]
    private AudioData m_propellerLaunchAudio = new();

    [Designer]
    private AudioData m_propellerCreatedAudio = new();

    [Designer]
    private AudioData m_propellerExplosionAudio = new();

    [Designer]
    private AudioData m_addMovesAudio = new();

    [Designer]
    private AudioData m_bombExplosionAudio = new();

    [Designer]
    private AudioData m_bearBoxExplosionAudio = new();

    [Designer]
    private AudioData m_bearCollectedAudio = new();

    /// <summary>One set for each further match of a cascade. The last one serves all that follow.</summary>
    [Designer]
    private AudioSet[] m_autoMatchCompletedAudio = [];

    /// <summary>
    /// Only for matches without a reward.
    /// </summary>
    [Designer]
    private AudioSet m_manualMatchCompletedAudio = new();

    /// <summary>
    /// Also the first half of a refused swap.
    /// </summary>
    [Designer]
    private AudioSet m_matchSwapSuccessAudio = new();

    /// <summary>
    /// Follows m_matchSwapSuccessAudio after SwapBackDelaySeconds.
    /// </summary>
    [Designer]
    private AudioSet m_matchSwapFailAudio = new();

    /// <summary>
    /// For a hit that leaves the lollipop item standing; the next field is for the one that
    /// destroys it.
    /// </summary>
    [Designer]
    private AudioData m_lollipopDamagedAudio = new();

    [Designer]
    private AudioData m_lollipopBoxDestroyedAudio = new();

    [Designer]
    private AudioData m_levelEndAudio = new();

    [Designer]
    private AudioData m_winStreakChestProgressAudio = new();

    [Designer]
    private AudioData m_winStreakChestOpenAudio = new();

    [Designer]
    private AudioData m_winStreakChestCloseAudio = new();

    [Designer]
    private AudioData m_winStreakChestRewardPlacedAudio = new();

    [Designer]
    private AudioData m_winStreakChestProgressLostAudio = new();

    /// <summary>
    /// Fetches the controller from the scene's container, not the board's.
    /// </summary>
    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_audioSourceController = sceneContainer.Resolve<AudioSourceController>();
        // A cascade cut short by the end of a session must not raise the first match sound of the
        // next.
        m_cascadeMatchCount = 0;
    }

    /// <summary>Plays at once.</summary>
    public void QueueAudio(AudioData data, float volume = 1f, float pitch = 1f) =>
        QueueAudio(data.Clip, data.Volume * volume, data.Pitch * pitch);

    /// <inheritdoc cref="QueueAudio(AudioData, float, float)"/>
    public void QueueAudio(AudioClip? clip, float volume = 1f, float pitch = 1f) => m_audioSourceController.PlayOneShot(clip, volume, pitch);
}

using Tallbrook.Board.Model;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Shows an obstacle's level by a state of its animator: "Level1" to "Level8", each with what leads there from above.</summary>
public sealed class LevelAnimator : Component, ILevelAnimator, IItemInitializer
{
    /// <summary>Lets the first pose of a state be seen at once.</summary>
    private const float SmallestStep = 0.001f;

    private int m_targetLevel;

    public Animator Animator { get; set; } = null!;

    public LevelParticlePair[] LevelParticles { get; set; } = [];

    /// <summary>An obstacle that begins below the highest level looks so from the start.</summary>
    public void InitializeForItem(GameSession session, ItemTemplate template, Item item)
    {
        m_targetLevel = item.IsValid ? item.Level : template.Level;
        Show(normalizedTime: 1f);
    }

    public void SetLevel(int level)
    {
        if (level != m_targetLevel)
            AnimateToLevelAsync(level).Forget();
    }

    /// <summary>Is done when it returns. Going down to a level outside 1 to 8 fails.</summary>
    public async Promise AnimateToLevelAsync(int level)
    {
        bool isLower = level < m_targetLevel;
        m_targetLevel = level;
        // What still moves jumps to its end, so that nothing of it is lost.
        Animator.Play(Animator.GetState().Hash, normalizedTime: 1f);
        Animator.Advance(SmallestStep);
        if (isLower)
            Show(normalizedTime: 0f);
        foreach (LevelParticlePair pair in LevelParticles)
        {
            if (pair.Level == level && pair.Particle.Exists())
                pair.Particle.Play();
        }
    }

    private void Show(float normalizedTime)
    {
        int state = AnimatorHashes.GetLevelStateNameHash(m_targetLevel);
        if (!Animator.HasState(state))
            return;
        Animator.Play(state, normalizedTime: normalizedTime);
        Animator.Advance(SmallestStep);
    }
}

/// <summary>What bursts when a level is reached.</summary>
public readonly record struct LevelParticlePair(int Level, ParticleSystem? Particle);

using Tallbrook.Board.Model;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>Shows an obstacle's level by a state of its animator: "Level1" to "Level8", each with what leads there from above.</summary>
public sealed class LevelAnimator : Component, ILevelAnimator, IItemInitializer
{
    /// <summary>Lets the first pose of a state be seen at once.</summary>
    private const float SmallestStep = 0.001f;

    private static readonly int[] s_states = [.. Enumerable.Range(1, 8).Select(static level => AnimatorHash.Of($"Level{level}"))];

    private int m_targetLevel;

    public Animator Animator { get; set; } = null!;

    /// <summary>An obstacle that begins below the highest level looks so from the start.</summary>
    public void InitializeForItem(GameSession session, ItemTemplate template, Item item)
    {
        m_targetLevel = template.Level;
        Show(normalizedTime: 1f);
    }

    public void SetLevel(int level)
    {
        if (level == m_targetLevel)
            return;
        bool isLower = level < m_targetLevel;
        m_targetLevel = level;
        // What still moves jumps to its end, so that nothing of it is lost.
        Animator.Play(Animator.GetState().Hash, normalizedTime: 1f);
        Animator.Advance(SmallestStep);
        if (isLower)
            Show(normalizedTime: 0f);
    }

    private void Show(float normalizedTime)
    {
        int state = s_states[m_targetLevel - 1];
        if (!Animator.HasState(state))
            return;
        Animator.Play(state, normalizedTime: normalizedTime);
        Animator.Advance(SmallestStep);
    }
}

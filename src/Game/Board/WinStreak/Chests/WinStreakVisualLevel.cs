/*
 * Builds and drives one chest: Add puts together its pictures, icon places and animator,
 * SetVisuals fills the icons from a reward step, and Trigger moves the animator on. The same class
 * serves the panel, where icons are placed by reward type, and the chest that flies over the
 * board, where they keep the fan in which Add laid them. GetTransforms hands out the icons' own
 * transforms, so a caller that switches one off hides that icon until SetVisuals turns it on
 * again.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui;

namespace Tallbrook.Board.WinStreak;

/// <summary>The chest of one step of the streak, with the pictures of what it holds.</summary>
public sealed class WinStreakVisualLevel : Component
{
    public static readonly int Fly_Property = AnimatorHash.Of("Fly");
    public static readonly int Open_Property = AnimatorHash.Of("Open");
    public static readonly int Close_Property = AnimatorHash.Of("Close");
    public static readonly int ClosedIdle_Property = AnimatorHash.Of("ClosedIdle");
    public static readonly int Idle_Property = AnimatorHash.Of("Idle");
    public static readonly int Locked_Property = AnimatorHash.Of("Locked");

    private const float ChestSize = 150f;
    private const float IconSize = 62f;

    /// <summary>
    /// Picked by the stage, which counts from 0. Stages past the end take the last entry, so stage
    /// 5 is violet like stage 3.
    /// </summary>
    private static readonly string[] s_colours = ["wood", "blue", "red", "violet"];
    /// <summary>
    /// What Trigger takes back. A new trigger has to be listed here too, or it could stay pending
    /// beside the one that follows it.
    /// </summary>
    private static readonly int[] s_triggers = [Fly_Property, Open_Property, Close_Property, ClosedIdle_Property, Idle_Property, Locked_Property];

    private UiImage[] m_renderers = [];
    private UiImage[] m_snowRenderers = [];
    private IconPositionData[] m_rendererPositions = [];
    /// <summary>
    /// Made on first demand and then kept, which holds because m_renderers is set once, in Add.
    /// </summary>
    private Transform[]? m_transforms;
    private bool m_isInUi;

    public Animator Animator { get; private set; } = null!;

    public bool HasSnow { get; set; } = true;

    /// <param name="step">What the chest is laid out for.</param>
    /// <param name="isInUi">Whether it stands in a panel instead of flying over the board.</param>
    public static WinStreakVisualLevel Add(Transform parent, int stage, WinStreakRewardStep step, bool isInUi, Vector2 place = default)
    {
        RectTransform root = parent.AddRect($"Chest {stage + 1}", place, new Vector2(ChestSize));
        RectTransform icons = ChestParts.AddChest(root, s_colours[Math.Min(stage, s_colours.Length - 1)], ChestSize);
        root.AddIcon("ui/lock", 64f, new Vector2(0f, -8f)).SceneObject.SetActive(false);

        // These places are counted by RewardCount, but the positions further down by the entries
        // of Rewards, since a panel looks them up by type.
        UiImage[] places = [.. Enumerable.Range(0, step.RewardCount).Select(i =>
            icons.AddIcon("ui/white", IconSize, GetFanPlace(i, step.RewardCount).AsVector2()))];
        return root.SceneObject.AddComponent<WinStreakVisualLevel>(level =>
        {
            level.m_isInUi = isInUi;
            level.m_renderers = places;
            level.m_snowRenderers = [.. places.Select(icon => icon.Transform.AddIcon("ui/white", IconSize))];
            level.m_rendererPositions = [.. step.Rewards.Select((reward, i) =>
                new IconPositionData(reward.RewardType, GetFanPlace(i, step.Rewards.Count), Vector3.Zero))];
            // Nothing is visible until SetVisuals hands out sprites.
            foreach (UiImage image in places.Concat(level.m_snowRenderers))
                Show(image, null);
            level.Animator = root.AddAnimator(isInUi ? "win_streak_panel" : "win_streak_chest", keepsState: isInUi);
        });
    }

    /// <summary>Sets the trigger, and takes back those that the animator hasn't seen yet.</summary>
    public void Trigger(int trigger)
    {
        // The controller may set ClosedIdle and then Idle in quick succession; without the reset
        // both could be pending. The filter is there because panel and flying chest have different
        // animators, which needn't know the same triggers.
        foreach (int other in s_triggers.Where(hash => Animator.HasParameter(hash, AnimatorParameterType.Trigger)))
            Animator.ResetTrigger(other);
        Animator.SetTrigger(trigger);
    }

    /// <summary>
    /// A type that the chest wasn't laid out for gives the struct's default, with both positions at
    /// zero. If a type occurs twice, its first entry counts.
    /// </summary>
    public IconPositionData GetIconPositionData(WinStreakStepRewardType rewardType) => Array.Find(m_rendererPositions, data => data.RewardType == rewardType);

    /// <summary>The places of the icons, in the order in which they are filled.</summary>
    public IReadOnlyList<Transform> GetTransforms() => m_transforms ??= [.. m_renderers.Select(icon => icon.Transform)];

    /// <summary>Shows as many of the step's rewards as there are places. Other places stay as they are.</summary>
    public void SetVisuals(WinStreakRewardStep rewardStep, WinStreakIconCollection collection)
    {
        // Turns entries into single rewards: amounts of 2 and 1 become A, A, B. A negative amount
        // counts as 0, as Repeat would throw on it.
        IEnumerable<WinStreakStepRewardType> units = rewardStep.Rewards.SelectMany(reward => Enumerable.Repeat(reward.RewardType, Math.Max(reward.Amount, 0)));
        foreach ((int place, WinStreakStepRewardType type) in units.Take(m_renderers.Length).Index())
        {
            // The manager switches an icon off when its reward is thrown, and a pooled chest can
            // come back in that state.
            m_renderers[place].SceneObject.SetActive(true);
            Show(m_renderers[place], collection.GetRewardIcon(type));
            Show(m_snowRenderers[place], HasSnow ? collection.GetRewardSnowIcon(type) : null);
            if (m_isInUi)
                (_, m_renderers[place].Transform.LocalPosition, m_snowRenderers[place].Transform.LocalPosition) = GetIconPositionData(type);
        }
    }

    private static Vector3 GetFanPlace(int index, int count)
    {
        // The icons form an arch around the middle. With 4 of them, index 0 has offset -1.5 and
        // spacing min(48, 36) = 36, which gives x = -54 and y = 40 - 2.25 × 6 = 26.5.
        float offset = index - ((count - 1) / 2f);
        return new Vector3(offset * Math.Min(48f, 144f / count), 40f - (offset * offset * 6f), 0f);
    }

    private static void Show(UiImage image, Sprite? sprite) => (image.Sprite, image.Enabled) = (sprite, sprite is not null);
}

/// <param name="SnowPosition">Counts from the icon.</param>
public record struct IconPositionData(WinStreakStepRewardType RewardType, Vector3 IconPosition, Vector3 SnowPosition);

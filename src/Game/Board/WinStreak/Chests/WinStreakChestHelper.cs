/*
 * Builds a pooled chest with one visual level for each reward step and shows the level that a
 * flight asks for. The animation's calls come back through the listener on the stage: opening and
 * closing send global events, and a reward call only records its state here. Code that hears the
 * events can read that state from IsOpened and CurrentRewardIndex.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.View;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui;

namespace Tallbrook.Board.WinStreak;

/// <summary>The chest that flies over the board. Its animation says when it opens and when each reward comes out.</summary>
public sealed class WinStreakChestHelper : Component
{
    /// <summary>The instances refer to their helper.</summary>
    [BoardPool(capacity: 1)]
    public static readonly PoolTemplate Template = new("win_streak_chest", PrefabPool.NeverReturn, Build);

    /// <summary>
    /// Scales the stage so that 46 of its units make one slot: a picture 92 units wide covers two.
    /// </summary>
    private const float CellsPerUnit = 1f / 46f;

    private WinStreakVisualLevel[] m_visualLevels = [];

    /// <summary>True from the first reward on.</summary>
    public bool IsOpened { get; private set; }

    /// <summary>The entry of the step that came out last, or -1.</summary>
    public int CurrentRewardIndex { get; private set; }

    /// <summary>
    /// Out of range ids give the nearest level: with three levels, -1 gives the first and 7 the
    /// last. There must be at least one level, as Math.Clamp throws when its upper bound is below
    /// its lower one.
    /// </summary>
    public WinStreakVisualLevel GetVisualLevel(int chestId) => m_visualLevels[Math.Clamp(chestId, 0, m_visualLevels.Length - 1)];

    public void PlayFlyAnimation(int chestId)
    {
        // Unlike GetVisualLevel, this ignores an unknown id and leaves the levels as they are.
        if (chestId < 0 || chestId >= m_visualLevels.Length)
            return;

        foreach ((int index, WinStreakVisualLevel level) in m_visualLevels.Index())
            level.SceneObject.SetActive(index == chestId);
        m_visualLevels[chestId].Trigger(WinStreakVisualLevel.Fly_Property);
    }

    [PublicAPI]
    public void ResetAnimations()
    {
        foreach (WinStreakVisualLevel level in m_visualLevels)
        {
            level.SceneObject.SetActive(false);
            level.Trigger(WinStreakVisualLevel.ClosedIdle_Property);
        }
    }

    public void OnChestOpen()
    {
        CurrentRewardIndex = -1;
        EventManager.Global.SendEvent(new WinStreakChestOpenEvent());
    }

    public void OnChestReward(int rewardIndex)
    {
        CurrentRewardIndex = rewardIndex;
        // Set here and not in OnChestOpen, so it is still false between the opening and the first
        // reward. Closing leaves it true.
        IsOpened = true;
    }

    public void OnChestClose() => EventManager.Global.SendEvent(new WinStreakChestCloseEvent());

    /// <summary>
    /// The pool uses instances again, so the flag of the last flight must be cleared.
    /// </summary>
    protected override void OnEnabled() => IsOpened = false;

    private static void Build(PoolObject root)
    {
        RectTransform stage = root.Transform.AddRect("Stage", Vector2.Zero, Vector2.Zero);
        stage.LocalScale = new Vector3(CellsPerUnit, CellsPerUnit, 1f);
        stage.SceneObject.AddComponent<Canvas>(canvas => (canvas.SortingLayer, canvas.SortingOrder) = BoardOrder.StreakChest);
        // The chest flies over the board, and graphics that take the pointer would keep presses
        // from the slots below.
        stage.SceneObject.AddComponent<CanvasGroup>(group => group.BlocksPointer = false);
        List<WinStreakRewardStep> steps = EngineHost.Current.Assets.Get<WinStreakRewardCollection>("win_streak/rewards").Steps;
        // The levels keep the order of the steps, so a chest id is also the index of its step.
        WinStreakChestHelper chest = root.SceneObject.AddComponent<WinStreakChestHelper>(helper =>
            helper.m_visualLevels = [.. steps.Select((step, i) => WinStreakVisualLevel.Add(stage, i, step, isInUi: false))]);
        stage.SceneObject.AddComponent<WinStreakChestAnimationCallbackListener>(listener => listener.ChestHelper = chest);
        root.CustomReference = chest;
    }
}

/*
 * Plays the display above the board in an endless round. The stage is built first, since PlayAsync
 * resolves its views from the board's container. Each round counts the moves down along with the
 * goals, shows and hides the out-of-moves view, then runs the reward counter and resets it for the
 * next round.
 */
using Tallbrook.App;
using Tallbrook.Board.Flow;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Gallery;

/// <summary>What stands above the board: all numbers of goals, from the sixth last move to none, then the rewards.</summary>
internal sealed class HudPage : Component
{
    private const float SecondsPerMove = 1.5f;

    /// <summary>
    /// The length also steers the rounds: goal counts go up to 5, and the moves begin at one more,
    /// 6.
    /// </summary>
    private static readonly string[] s_icons = ["heart_red", "drop_blue", "leaf_green", "star_yellow", "flower_pink"];

    [GalleryPage("hud")]
    public static void Build()
    {
        BoardStage.Build();
        new SceneObject("Page").AddComponent<HudPage>();
    }

    protected override void OnStart() => PlayAsync().Forget();

    private async Promise PlayAsync()
    {
        MoveCounterView moves = BoardScene.Container.Resolve<MoveCounterView>();
        OutOfMovesView outOfMoves = BoardScene.Container.Resolve<OutOfMovesView>();
        RemainingMovesRewardGoldCounter rewards = BoardScene.Container.Resolve<RemainingMovesRewardGoldCounter>();
        // Goal counts run 3, 4, 5, 1, 2 and then 3 again, since 5 % 5 + 1 is 1.
        for (int goalCount = 3; this.Exists(); goalCount = (goalCount % s_icons.Length) + 1)
        {
            for (int left = s_icons.Length + 1; left >= 0; left--)
            {
                moves.SetMoves(left);
                ShowGoals(goalCount, left);
                // Not awaited, so the countdown keeps its pace while the notice is showing.
                if (left == s_icons.Length)
                    BoardScene.Container.Resolve<LastMovesView>().ShowAsync().Forget();
                await Promise.Wait(SecondsPerMove);
            }

            await outOfMoves.ShowAsync();
            await Promise.Wait(SecondsPerMove);
            await outOfMoves.HideAsync();
            rewards.OnLevelSuccess(goalCount);
            await Promise.Wait(SecondsPerMove);
            rewards.ResetCounter();
        }
    }

    /// <summary>One more goal is done with each move.</summary>
    private static void ShowGoals(int count, int left)
    {
        GoalViewManager goals = BoardScene.Container.Resolve<GoalViewManager>();
        goals.SetGoalCount(count);
        for (int i = 0; i < count; i++)
        {
            goals.SetIcon(i, EngineHost.Current.Assets.Get<Sprite>("board/" + s_icons[i]));
            // Goal i reaches 0 when i + 1 moves are left and never rises above it again, so the
            // last goal is done first. With 6 moves left, goal 0 shows 6 * 7 * 5 = 210 and goal 4
            // shows 42; one move later goal 4 is at 0.
            goals.SetCounter(i, left * 7 * (left - i - 1), isBlocked: false);
        }
    }
}

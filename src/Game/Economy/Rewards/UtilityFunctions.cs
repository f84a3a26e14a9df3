using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>What the shows of rewards have in common.</summary>
public static class UtilityFunctions
{
    private static bool IsTapped => EngineHost.Current.Input.PointerWentDown || EngineHost.Current.Input.WentDown(Key.Escape);

    public static RewardCollectAnimationBase? GetRewardCollectAnimation(RewardContainer container) => container.RewardCollectAnimation switch
    {
        RewardCollectAnimationType.BatchCollect => new BatchCollectAnimation(),
        RewardCollectAnimationType.MoveToIcon => new MoveToIconAnimatorAnimation(),
        _ => null,
    };

    /// <summary>Lets the text follow its variable again, from the present value on.</summary>
    public static void AttachConsumer(IntObserver? container, TextConsumer? consumer) => CounterText.Of(container, consumer)?.Attach();

    /// <summary>Keeps the text as it is, whatever its variable does.</summary>
    public static void DetachConsumer(IntObserver? container, TextConsumer? consumer) => CounterText.Of(container, consumer)?.Detach();

    public static void AttachConsumer(RewardContainer container) => AttachConsumer(container.Observer, container.TextConsumer);

    public static void DetachConsumer(RewardContainer container) => DetachConsumer(container.Observer, container.TextConsumer);

    /// <returns>False if the list had the item already.</returns>
    public static bool AddIfNotExist<T>(List<T> list, T item)
    {
        if (list.Contains(item))
            return false;

        list.Add(item);
        return true;
    }

    /// <summary>The first entry with the key; without one, the last of all or an empty one.</summary>
    public static KeyValue<TKey, TValue> FindEntry<TKey, TValue>(List<KeyValue<TKey, TValue>> list, TKey key, bool returnLastIfFail)
    {
        int index = list.FindIndex(entry => EqualityComparer<TKey>.Default.Equals(entry.Key, key));
        return index >= 0 ? list[index] : returnLastIfFail ? list[^1] : default;
    }

    /// <summary>Ends in the first frame in which the player taps or presses the escape key, this one included. No blocker keeps that from it.</summary>
    public static async Promise WaitForTap(Action? onTap = null)
    {
        await Promise.WaitUntil(static () => IsTapped);
        onTap?.Invoke();
    }

    /// <inheritdoc cref="WaitForTap"/>
    public static IEnumerator WaitForTapRoutine(Action? onTap = null)
    {
        while (!IsTapped)
            yield return null;
        onTap?.Invoke();
    }

    /// <summary>A curve that bows one way from the left half of the world and the other way from the right half.</summary>
    public static TweenPathData GetPath(RewardAnimationData animData, Vector3 start, Vector3 end)
    {
        float inward = start.X < 0f ? 1f : -1f;
        return FlightPath.Through(
        [
            start,
            start + new Vector3(inward * animData.StartHorizontalPathOffset, animData.StartVerticalPathOffset, 0f),
            end + new Vector3(-inward * animData.EndHorizontalPathOffset, animData.EndVerticalPathOffset, 0f),
            end,
        ]);
    }
}

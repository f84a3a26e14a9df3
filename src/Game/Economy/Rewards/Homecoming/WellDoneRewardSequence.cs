using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>A widget of the home screen that takes some kinds of a won level's rewards from the result screen.</summary>
public class WellDoneRewardSequence : Component
{
    private const int PathSamples = 64;

    public LevelRewardType[] RewardTypes { get; set; } = [];

    /// <summary>Where the icon of each kind flies to.</summary>
    public List<KeyValue<LevelRewardType, Transform>> RewardTargets { get; } = [];

    public static void PlayTextFadeOut(IText? rootText, IconAnimationData animData) =>
        (rootText as UiText)?.JTAlpha(0f, animData.TextFadeOutDuration, animData.TextFadeOutEase).SetDelay(animData.TextFadeOutStartDelay);

    /// <summary>For an icon that flies nowhere. It would hang over the town until the slowest reward is home.</summary>
    public static void ShrinkAway(Transform? root, IText? rootText, IconAnimationData animData)
    {
        PlayTextFadeOut(rootText, animData);
        root?.JTScale(Vector3.Zero, animData.ScaleDownDuration, JTEase.InBack);
    }

    /// <summary>Lets the result screen's icon fly to the widget, and hides it there.</summary>
    public virtual async Promise ExecuteSequence(LevelRewardType rewardType, Transform? root, IText? rootText, IconAnimationData animData)
    {
        if (root is null)
            return;

        PlayTextFadeOut(rootText, animData);
        if (UtilityFunctions.FindEntry(RewardTargets, rewardType, returnLastIfFail: false).Value is not { } target)
            return;

        root.JTScale(new Vector3(animData.ScaleDownTarget), animData.ScaleDownDuration, animData.ScaleDownEase).SetDelay(animData.ScaleDownStartDelay);
        await root.JTPath(GetPath(root.Position with { Z = 0f }, target.Position with { Z = 0f }, animData), animData.MoveDuration, animData.MoveEase);
        root.SceneObject.SetActive(false);
    }

    public virtual bool CanExecuteSequence() => false;

    /// <summary>Whether playing keeps the player from the screen.</summary>
    public virtual bool WillExecuteBlockAction() => false;

    /// <summary>Settles all that is pending at once, without a show.</summary>
    public virtual void CollectAllSequenceRewards()
    {
    }

    /// <summary>The widget won't play, and shows its resting state.</summary>
    public virtual void OnSequenceSkipped()
    {
    }

    /// <summary>A player that is created later finds its sequences by itself.</summary>
    protected override void OnCreated()
    {
        if (DI.TryResolve(out WellDoneRewardSequencePlayer? player))
            player!.AddSequence(this, addToList: true);
    }

    private static TweenPathData GetPath(Vector3 start, Vector3 end, IconAnimationData animData)
    {
        float detour = float.Lerp(animData.PathCurveStrengthMin, animData.PathCurveStrengthMax, RandomCache.Next());
        Vector3 axis = start.X < end.X ? -Vector3.UnitZ : Vector3.UnitZ;
        using UList<Vector3> points = PathGenerator.GeneratePathBezier(
            start, (start + animData.StartOffset) with { Z = 0f }, end, detour, axis, Allocator.Temp, PathSamples);
        return new TweenPathData(points, TweenPathDurationMode.DistanceBased);
    }
}

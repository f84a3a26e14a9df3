namespace Tallbrook.LiveOps;

/// <summary>The stretch that some points cover within one step of a ladder.</summary>
public readonly record struct LadderSegment(int Step, int From, int To, int Required)
{
    public int Points => To - From;

    public bool IsFinished => To == Required;
}

/// <summary>Plans how points climb a ladder of steps. Whoever shows the climb and whoever skips it follow the same plan.</summary>
public static class StepLadder
{
    /// <summary>A step that is full already is finished without points. Points beyond the last step are left over.</summary>
    /// <param name="required">What each step needs.</param>
    /// <param name="progress">Within the step that the climb begins on.</param>
    public static List<LadderSegment> Climb(IReadOnlyList<int> required, int step, int progress, int points)
    {
        List<LadderSegment> plan = [];
        for (step = Math.Max(step, 0); step < required.Count && (points > 0 || progress >= required[step]); step++, progress = 0)
        {
            int from = Math.Clamp(progress, 0, required[step]);
            LadderSegment segment = new(step, from, from + Math.Clamp(points, 0, required[step] - from), required[step]);
            plan.Add(segment);
            points -= segment.Points;
        }

        return plan;
    }
}

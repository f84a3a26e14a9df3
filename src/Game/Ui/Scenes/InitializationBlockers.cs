using Tallbrook.Framework.Core;

namespace Tallbrook.Ui;

/// <summary>Something that has to be done before the home screen is first shown.</summary>
public interface IInitializationBlocker
{
    bool GetInitDoneAndReady();
}

public static class InitializationBlockers
{
    private static readonly List<IInitializationBlocker> s_blockers = new(32);

    /// <summary>The first one that isn't ready.</summary>
    internal static IInitializationBlocker? Pending => s_blockers.Find(static blocker => !blocker.GetInitDoneAndReady());

    public static void AddBlocker(IInitializationBlocker blocker)
    {
        StaticLifetimeUtility.RegisterDisposeCallback(s_blockers.Clear);
        s_blockers.Add(blocker);
    }

    public static bool GetInitDoneAndReady() => Pending is null;
}

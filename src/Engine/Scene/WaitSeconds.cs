using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Scene;

/// <summary>Lets a routine wait for game time, counted from the creation of this object.</summary>
public sealed class WaitSeconds(float seconds) : IRoutineWait
{
    private readonly double m_end = EngineHost.Current.Clock.Time + seconds;

    public bool IsDone => EngineHost.Current.Clock.Time >= m_end;
}

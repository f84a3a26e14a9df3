using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

/// <summary>The league's scene is shown in place of the town.</summary>
public struct CaptainsLeagueSceneEnabledEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

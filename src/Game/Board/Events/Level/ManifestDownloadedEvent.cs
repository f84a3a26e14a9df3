using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A sequence of levels has been downloaded.</summary>
public struct ManifestDownloadedEvent(string manifestId) : IEvent
{
    public bool IsConsumed { get; set; }

    public string ManifestId { get; } = manifestId;
}

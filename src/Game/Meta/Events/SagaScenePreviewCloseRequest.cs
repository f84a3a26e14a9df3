using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>Closes the view of an area that is not the player's own.</summary>
public struct SagaScenePreviewCloseRequest : IEvent
{
    public bool IsConsumed { get; set; }
}

/*
 * Passes each execution of the action on to the scene's own listeners between creation and
 * destruction, so the action must be set before creation.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Lets a scene answer to an action.</summary>
public sealed class ActionResponse : Component
{
    public ActionAsset ActionAsset { get; set; } = null!;

    public DesignerEvent<object> Response { get; } = new();

    protected override void OnCreated() => ActionAsset.OnExecuted.Add(Response.Invoke);

    /// <summary>
    /// Response never changes, so this delegate equals the one that was added and is found.
    /// </summary>
    protected override void OnDestroyed() => ActionAsset.OnExecuted.Remove(Response.Invoke);
}

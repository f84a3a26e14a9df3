using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

public interface ISceneWillDisableHandler
{
    /// <summary>Runs before the part of the scene that holds the component is switched off, which waits for the promise.</summary>
    Promise OnSceneWillDisable();
}

/*
 * Lets a developer try a cloud function by setting its name, version and arguments and calling
 * Send, which waits for the answer and writes it to the log.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>Calls any cloud function and logs its answer.</summary>
public sealed class FunctionsTestBehaviour : Component
{
    [Designer]
    public string FuncName { get; set; } = "";

    [Designer]
    public string CallVersion { get; set; } = FirebaseFunctionsWrapper.CallVersion_V1;

    /// <summary>
    /// Values are sent as text: "5" arrives as a string, not a number.
    /// </summary>
    public Dictionary<string, string> Args { get; set; } = [];

    public async Promise Send()
    {
        Dictionary<string, object?> arguments = Args.ToDictionary(static argument => argument.Key, static object? (argument) => argument.Value);
        EngineLog.Info($"{await SDKManager.Instance.Firebase.Functions.CallAsync(FuncName, arguments, CallVersion, 10_000)}");
    }
}

using Tallbrook.Framework.Async;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>A record that can be an argument of a cloud function.</summary>
public interface IFirebaseFunctionInput
{
    void ToDictionary(Dictionary<string, object?> dict);
}

/// <summary>Each method of a deriving class is one call of a cloud function, with a dictionary of its own.</summary>
public abstract class SocialAPI
{
    protected static FirebaseFunctionsWrapper Functions => SDKManager.Instance.Firebase.Functions;

    /// <summary>A new, empty one each time.</summary>
    protected static Dictionary<string, object?> ArgDict => new(4);

    /// <exception cref="ArgumentException">A key is given twice.</exception>
    protected static Dictionary<string, object?> BuildInput(params ReadOnlySpan<(string Key, object? Value)> arguments)
    {
        Dictionary<string, object?> input = ArgDict;
        foreach ((string key, object? value) in arguments)
            input.Add(key, value);
        return input;
    }

    protected static Dictionary<string, object?> BuildInput(string key, IFirebaseFunctionInput input)
    {
        Dictionary<string, object?> fields = ArgDict;
        input.ToDictionary(fields);
        return BuildInput((key, fields));
    }

    protected static Promise<FunctionResponse<T>> Ask<T>(string function, Dictionary<string, object?> arguments, long lifetimeMs) =>
        Functions.CallAsync<T>(function, arguments, FirebaseFunctionsWrapper.CallVersion_Route, lifetimeMs);

    /// <summary>Calls a function that changes something, so that answers from before it aren't served any more.</summary>
    protected static async Promise<FunctionResponse> Change(string function, Dictionary<string, object?>? arguments, long lifetimeMs)
    {
        FunctionResponse answer = await Functions.CallAsync(function, arguments, FirebaseFunctionsWrapper.CallVersion_Route, lifetimeMs);
        if (answer.IsSuccess)
            Functions.ExpireOtherAnswers(function, ProfileAPI.GET_SELF_PROFILE, TeamsAPI.GET_SELF_TEAM);
        return answer;
    }

    /// <inheritdoc cref="Change"/>
    protected static async Promise<FunctionResponse<T>> Change<T>(string function, Dictionary<string, object?> arguments, long lifetimeMs) =>
        FirebaseFunctionsWrapper.ToTyped<T>(await Change(function, arguments, lifetimeMs));
}

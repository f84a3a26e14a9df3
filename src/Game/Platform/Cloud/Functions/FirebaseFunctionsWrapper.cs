/*
 * Calls backend functions by name and keeps their answers in one cache per function. CallAsync
 * leads to Call, which waits for the backend and a user, builds the JSON arguments, looks in the
 * cache and only then sends the request. Accept parses the answer and stores it, and failures on
 * the way are logged and come back as a response object. Initialize supplies the functions; a call
 * made earlier waits for it up to a time limit.
 */
using System.Text.Json;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Calls cloud functions. Whatever happens, the caller gets an answer: never an exception, never null.</summary>
public sealed class FirebaseFunctionsWrapper
{
    public const string CallVersion_V1 = "v1";
    public const string CallVersion_Route = "route";

    /// <summary>
    /// The function that receives each call except those of version "v1", and finds the target in
    /// the "route" argument.
    /// </summary>
    private const string RouterName = "main";
    private const int ClientTimeoutSeconds = 30;
    private const int UserTimeoutSeconds = 60;

    /// <summary>
    /// Filled by CacheOf at the first use of a name, so it knows only functions that were touched
    /// in this run.
    /// </summary>
    private readonly Dictionary<string, FunctionsAPICache> m_caches = new(32, StringComparer.Ordinal);
    private ICloudFunctions? m_functions;

    /// <summary>Unless blank, every call asks the backend to act for this user.</summary>
    public string? OverrideUserId { get; set; }

    private static FirebaseAuthWrapper Auth => SDKManager.Instance.Firebase.Auth;

    /// <summary>
    /// A blank value or an empty object gives default data and keeps success, message and error
    /// code. Only the spellings "{}" and "{ }" count as empty, anything else is left to the
    /// constructor.
    /// </summary>
    public static FunctionResponse<T> ToTyped<T>(FunctionResponse response) =>
        string.IsNullOrWhiteSpace(response.Value) || response.Value is "{}" or "{ }"
            ? new FunctionResponse<T>(response.IsSuccess, response.Message, response.ErrorCode, response.Value, default)
            : new FunctionResponse<T>(response);

    public void Initialize(ICloudApp app, FirebaseInitConfig initConfig) => m_functions = app.Functions;

    public bool IsReady() => m_functions is not null;

    /// <param name="data">Gets "route" and "override_uid" added.</param>
    /// <param name="version">"v1" calls the function itself, anything else the router.</param>
    /// <param name="cacheTtl">For so many milliseconds the same call of the same user gets the stored answer.</param>
    public async Promise<FunctionResponse> CallAsync(string functionName, Dictionary<string, object?>? data, string? version, long cacheTtl) =>
        await Call(functionName, data ?? [], version, cacheTtl) ?? new FunctionResponse(false, "Null response", "null", "null", null);

    /// <inheritdoc cref="CallAsync"/>
    public async Promise<FunctionResponse<T>> CallAsync<T>(string functionName, Dictionary<string, object?>? data, string? version, long cacheTtl)
    {
        // Turning the value into T can fail even after a good call. The caller then gets an
        // unsuccessful response with default data.
        try
        {
            return ToTyped<T>(await CallAsync(functionName, data, version, cacheTtl));
        }
        catch (Exception exception)
        {
            CloudLog.Report($"Failed to call function {functionName} <{typeof(T).Name}>", exception);
            return new FunctionResponse<T>(false, "Failed to call function", "null", null, default);
        }
    }

    /// <summary>A function has changed something, so what the others answered in this run may no longer hold.</summary>
    /// <param name="alsoOfEarlierRuns">Functions whose answers go even if they haven't been called in this run.</param>
    public void ExpireOtherAnswers(string functionName, params ReadOnlySpan<string> alsoOfEarlierRuns)
    {
        // Called for its side effect: it puts the name into m_caches, so that the loop below
        // reaches it. If only A and C were called in this run, expiring for A with B named here
        // expires B and C.
        foreach (string name in alsoOfEarlierRuns)
            CacheOf(name);
        foreach ((string name, FunctionsAPICache cache) in m_caches)
        {
            if (name != functionName)
                cache.Expire();
        }
    }

    private static FunctionResponse Fail(string message, Exception? cause = null)
    {
        CloudLog.Report(message, cause);
        return FunctionResponse.Empty;
    }

    private static FunctionResponse Parse(string text)
    {
        FunctionResponse response = JsonSerializer.Deserialize<FunctionResponse>(text, FunctionResponse.JsonSettings)
            ?? throw new InvalidDataException("The answer is null.");
        // Keeps the complete text beside the members parsed from it.
        response.RawResponse = text;
        return response;
    }

    private async Promise<FunctionResponse?> Call(string name, Dictionary<string, object?> arguments, string? version, long cacheTtl)
    {
        if (!SDKManager.HasCloud || !await WaitUntilCallable(name))
            return FunctionResponse.Empty;
        if (!string.IsNullOrWhiteSpace(OverrideUserId))
            arguments["override_uid"] = OverrideUserId;
        // A null version also goes to the router: calling "foo" that way invokes "main" with route
        // "foo", while "v1" invokes "foo" without a route.
        if (version != CallVersion_V1)
            arguments["route"] = name;
        string json = JsonSerializer.Serialize(arguments);
        // Built after the additions above, so the cache tells apart users, overridden users and
        // arguments.
        string question = $"{Auth.CurrentUser?.UserId} {json}";
        if (ReadCache(name, question, cacheTtl) is { } stored)
            return stored;

        Log.Message($"Calling function {name}, version: {version}");
        // The functions can't be null here, since WaitUntilCallable returns true only once they
        // are set.
        if (m_functions!.GetCallable(version == CallVersion_V1 ? name : RouterName) is not { } callable)
            return Fail($"FirebaseFunctionsWrapper failed to get callable for {name}");
        Task<string?> call = callable(json);
        await call.WhenEnded();
        // Waiting doesn't throw for a failed task, so its outcome is examined here. Cancellation
        // comes first, because a canceled task has no Exception, and reading its Result below
        // would throw.
        if (CloudWork.IsAbandoned(call))
            return Fail("Task was canceled");
        if (call.Exception is not { } failure)
            return Accept(name, question, call.Result ?? "");
        Log.Error($"Function {name} failed with exception: {failure.Message}");
        // The task wraps its errors in an AggregateException, so each cause is logged by itself.
        foreach (Exception cause in failure.InnerExceptions)
            Log.Exception(cause);
        return FunctionResponse.Empty;
    }

    /// <summary>
    /// The two waits follow each other, 30 seconds for the functions and then 60 for a user, so a
    /// call may take 90 seconds to give up.
    /// </summary>
    private async Promise<bool> WaitUntilCallable(string name)
    {
        if (!IsReady())
        {
            Log.Message($"Waiting for Functions to be ready for {name}, with timeout {ClientTimeoutSeconds}s");
            if (!await Promise.WaitUntil(IsReady, ClientTimeoutSeconds))
            {
                CloudLog.Report($"FirebaseFunctionsWrapper is not ready after timeout ({ClientTimeoutSeconds}): {name}");
                return false;
            }
        }

        if (Auth.HasUser())
            return true;
        Log.Message($"Waiting for Firebase Auth to be ready for {name}, with timeout {UserTimeoutSeconds}s");
        if (await Promise.WaitUntil(Auth.HasUser, UserTimeoutSeconds))
            return true;
        CloudLog.Report($"Firebase Auth is not ready after timeout ({UserTimeoutSeconds}): {name}");
        return false;
    }

    /// <summary>
    /// Null means that the backend has to be asked. A cache that can't be read or parsed is
    /// reported and treated the same way, so it doesn't stop the call.
    /// </summary>
    private FunctionResponse? ReadCache(string name, string question, long cacheTtl)
    {
        try
        {
            if (CacheOf(name).Read(question, cacheTtl) is not { } text)
                return null;
            Log.Message($"Function API {name} served from local cache");
            return Parse(text);
        }
        catch (Exception exception)
        {
            CloudLog.Report($"Failed to read cache for {name}", exception);
            return null;
        }
    }

    private FunctionResponse Accept(string name, string question, string text)
    {
        // Answers are logged only in the sandbox, with token values masked.
        if (ApplicationUtility.IsSandbox)
            Log.Message($"FunctionResponse ({name}): {CloudLog.Mask(text)}");
        bool isBlank = string.IsNullOrWhiteSpace(text);
        FunctionResponse response;
        try
        {
            // Blank text isn't JSON, so it becomes an unsuccessful response without going through
            // the parser.
            response = isBlank ? new FunctionResponse(false, text, "", "", "") : Parse(text);
        }
        catch (JsonException exception)
        {
            return Fail($"Failed to deserialize response for {name}: {CloudLog.Mask(text)}", exception);
        }

        // Only logged: the caller gets the response with the backend's message and error code.
        if (!response.IsSuccess)
            Log.Error($"Function {name} failed with backend error: |{response.Message}|");
        // A failed write costs only the stored copy, the answer still goes to the caller.
        try
        {
            CacheOf(name).Write(question, isBlank ? "" : text);
        }
        catch (Exception exception)
        {
            CloudLog.Report($"Failed to write cache for {name}", exception);
        }

        return response;
    }

    /// <summary>
    /// Creates the cache on first use and hands out the same one from then on.
    /// </summary>
    private FunctionsAPICache CacheOf(string name)
    {
        if (!m_caches.TryGetValue(name, out FunctionsAPICache? cache))
            m_caches[name] = cache = new FunctionsAPICache(name);
        return cache;
    }
}

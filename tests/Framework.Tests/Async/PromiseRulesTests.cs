/*
 * Compiles short pieces of C# in memory and compares the errors found with the ids a case expects.
 * Each theory hands its member to CheckAsync, which adds the usings, compiles, and runs
 * PromiseAnalyzer and ListenerAnalyzer over the result. A case without ids must give no error at
 * all.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Tallbrook.Analyzers;

namespace Tallbrook.Framework.Tests.Async;

/// <summary>What the build refuses because it would fail silently when it runs.</summary>
public sealed class PromiseRulesTests
{
    /// <summary>
    /// The runtime lists its assemblies in this one string, joined by the path separator.
    /// Referencing them all lets a snippet use the engine and framework types that the test itself
    /// runs with.
    /// </summary>
    private static readonly MetadataReference[] s_references =
    [
        .. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Select(path => MetadataReference.CreateFromFile(path)),
    ];

    /// <summary>
    /// CS0315 comes from the compiler itself: the awaiter of a Task does not meet a generic
    /// constraint when it is awaited in a Promise method, so ToPromise is needed. TALL001 marks a
    /// promise that is dropped, be it as a statement, a discard, a lambda turned into an Action or
    /// behind "?.". TALL002 marks an async Task method or lambda that awaits a promise or a tween.
    /// </summary>
    [Theory]
    [InlineData("async Promise M() { await Promise.Yield(); M().Forget(); Promise p = M(); await p; }")]
    [InlineData("async Promise M() => await Task.Delay(1).ToPromise();")]
    [InlineData("async Promise M() => await Task.Delay(1);", "CS0315")]
    [InlineData("async Promise<int> M() => await Task.FromResult(1).ConfigureAwait(false);", "CS0315")]
    [InlineData("void M() { Promise.Yield(); }", "TALL001")]
    [InlineData("void M() { _ = Promise.Yield(); }", "TALL001")]
    [InlineData("Action M() => () => Promise.WaitUntil(() => true);", "TALL001")]
    [InlineData("Promise M(Test t) { t?.M(t); return default; }", "TALL001")]
    [InlineData("async Task M() => await Promise.Yield();", "TALL002")]
    [InlineData("Func<Task> M() => async () => await Promise.Resolved(1);", "TALL002")]
    [InlineData("async Task M(TweenHandle tween) => await tween;", "TALL002")]
    public Task Code_that_would_wait_for_ever_is_refused(string member, params string[] expected) => CheckAsync($"class Test {{ {member} }}", expected);

    /// <summary>
    /// TALL003 falls on work that follows a plain wait, and on a loop that waits for ever. Testing
    /// the result of Session.WaitAsync clears it, and so does a finally block inside the using. The
    /// snippet declares its own GameSession and SessionWait; in a string with two dollar signs only
    /// double braces are holes, so the single ones stay code.
    /// </summary>
    [Theory]
    [InlineData("async Promise M() { await Promise.Yield(); Session.Play(); }", "TALL003")]
    [InlineData("async Promise M() { while (true) await Promise.Yield(); }", "TALL003")]
    [InlineData("async Promise M() { using (Session) await Promise.Yield(); Session.Play(); }", "TALL003")]
    [InlineData("Func<Promise> M() => async () => { await Promise.Yield(); Session.Play(); };", "TALL003")]
    [InlineData("async Promise M() { if (!await Session.WaitAsync()) return; Session.Play(); }")]
    [InlineData("async Promise M() { if (Session is null) return; using (Session) { try { await Promise.Yield(); } finally { Session.Play(); } } }")]
    [InlineData("void M() { Session.WaitAsync(); }", "TALL001")]
    [InlineData("async Task M() => await Session.WaitAsync();", "TALL002")]
    public Task Work_on_the_board_asks_for_its_session_after_a_wait(string member, params string[] expected) => CheckAsync(
        $$"""
        namespace Tallbrook.Board
        {
            class Test { GameSession Session; {{member}} }
            class GameSession : IDisposable { public SessionWait WaitAsync() => default; public void Play() { } public void Dispose() { } }
            struct SessionWait { public PromiseAwaiter<bool> GetAwaiter() => default; }
        }
        """, expected);

    /// <summary>
    /// The same AddListener call is an error in OnCreated but allowed in OnEnabled.
    /// </summary>
    [Theory]
    [InlineData("OnCreated", "TALL004")]
    [InlineData("OnEnabled")]
    public Task A_component_may_not_listen_for_good(string method, params string[] expected) => CheckAsync(
        $"class Test : Component, IEventHandler {{ protected override void {method}() => EventManager.Global.AddListener(this); public void OnEventReceived() {{ }} }}",
        expected);

    private static async Task CheckAsync(string code, string[] expected)
    {
        Compilation compilation = CSharpCompilation.Create(
            "test",
            [CSharpSyntaxTree.ParseText(
                $"using System; using System.Threading.Tasks; using Tallbrook.Engine.Scene; using Tallbrook.Framework.Async; using Tallbrook.Framework.Core; using Tallbrook.Framework.Tween; {code}",
                cancellationToken: TestContext.Current.CancellationToken)],
            s_references,
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
        // Emitting to Stream.Null yields the compiler's diagnostics without keeping an assembly.
        // They come before those of the analyzers, which fixes the order in which ids must be
        // expected.
        IEnumerable<Diagnostic> findings =
        [
            .. compilation.Emit(Stream.Null, cancellationToken: TestContext.Current.CancellationToken).Diagnostics,
            .. await compilation.WithAnalyzers([new PromiseAnalyzer(), new ListenerAnalyzer()]).GetAnalyzerDiagnosticsAsync(TestContext.Current.CancellationToken),
        ];
        // Warnings are left out, so snippets may be careless about style. The sequences must match
        // in order and number: one id reported twice fails a case that expects it once.
        Assert.Equal(expected, findings.Where(f => f.Severity == DiagnosticSeverity.Error).Select(f => f.Id));
    }
}

/*
 * Reports three misuses of promises as errors. CheckStatement sees each expression statement and
 * looks for promises that nobody keeps and for waits on the board whose answer is thrown away
 * although the method goes on. CheckAwait sees each await and looks at what the method around it
 * returns. Both keep no state, since they may run at the same time. Types are recognised by name,
 * so renaming Promise, SessionWait, TweenHandle or GameSession must be followed here.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Tallbrook.Analyzers;

/// <summary>
/// Refuses promises that nobody awaits or forgets, awaits from which a method would never return, and work on the board that goes
/// on without asking for its session.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class PromiseAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor s_dropped = new(
        "TALL001",
        "A dropped promise",
        "Await this promise or end it with Forget(): a dropped one keeps its place for the rest of the run",
        "Promises",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    private static readonly DiagnosticDescriptor s_neverResumed = new(
        "TALL002",
        "A promise awaited in a method that doesn't return one",
        "Let this method return a promise: it would never go on after this await",
        "Promises",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    private static readonly DiagnosticDescriptor s_unasked = new(
        "TALL003",
        "A wait on the board after which nobody asks for the session",
        "Wait with the session and read the answer: it may have ended, and its systems may serve the next one",
        "Promises",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [s_dropped, s_neverResumed, s_unasked];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterOperationAction(CheckStatement, OperationKind.ExpressionStatement);
        context.RegisterOperationAction(CheckAwait, OperationKind.Await);
    }

    private static void CheckStatement(OperationAnalysisContext context)
    {
        IOperation value = ((IExpressionStatementOperation)context.Operation).Operation;
        // An await that is a whole statement throws its result away, so nobody can have read
        // whether the session still runs. That matters only if a session is in reach and something
        // comes after the wait.
        if (value is IAwaitOperation && KnowsSession(context.ContainingSymbol) && IsFollowed(context.Operation))
            context.ReportDiagnostic(Diagnostic.Create(s_unasked, value.Syntax.GetLocation()));
        // In a?.Run() the call is the WhenNotNull of a conditional access, and a?.b?.Run() nests a
        // second one, so this goes down to the call whose type counts.
        while (value is IConditionalAccessOperation access)
            value = access.WhenNotNull;
        // Storing a promise in a variable or field keeps it, but "_ = Run()" is an assignment as
        // well and still drops it. An awaited promise passes, because the type of an await is that
        // of its result.
        bool isDropped = value is not IAssignmentOperation assignment || assignment.Target is IDiscardOperation;
        if (isDropped && IsPromise(value.Type))
            context.ReportDiagnostic(Diagnostic.Create(s_dropped, value.Syntax.GetLocation()));
    }

    private static void CheckAwait(OperationAnalysisContext context)
    {
        ITypeSymbol? awaited = ((IAwaitOperation)context.Operation).Operation.Type;
        // A tween can be awaited without being a promise, so it is named here and not in
        // IsPromise; otherwise CheckStatement would also refuse tweens that are merely started. A
        // method that returns void or Task is reported.
        if ((IsPromise(awaited) || awaited?.Name == "TweenHandle") && !IsPromise(GetMethod(context)?.ReturnType))
            context.ReportDiagnostic(Diagnostic.Create(s_neverResumed, context.Operation.Syntax.GetLocation()));
    }

    private static IMethodSymbol? GetMethod(OperationAnalysisContext context)
    {
        // An await suspends only the innermost function around it, so a lambda or local function
        // answers for itself, whatever the method that holds it returns.
        for (IOperation? operation = context.Operation; operation is not null; operation = operation.Parent)
        {
            if (operation is IAnonymousFunctionOperation lambda)
                return lambda.Symbol;
            if (operation is ILocalFunctionOperation function)
                return function.Symbol;
        }

        return context.ContainingSymbol as IMethodSymbol;
    }

    /// <summary>
    /// A generic Promise has the same Name and counts too. SessionWait is taken from any namespace.
    /// </summary>
    private static bool IsPromise(ITypeSymbol? type) =>
        type is { Name: "Promise", ContainingNamespace: { Name: "Async", ContainingNamespace.Name: "Framework" } } or { Name: "SessionWait" };

    /// <summary>Whether the member belongs to the board, and its class or a parameter has a session that it could ask.</summary>
    private static bool KnowsSession(ISymbol member) =>
        member.ContainingNamespace.ToDisplayString().StartsWith("Tallbrook.Board", StringComparison.Ordinal)
        && (HasSession(member.ContainingType) || (member is IMethodSymbol method && method.Parameters.Any(p => IsSession(p.Type) || HasSession(p.Type))));

    private static bool HasSession(ITypeSymbol? type)
    {
        for (; type is not null; type = type.BaseType)
        {
            // GetMembers gives only what a type declares itself, hence the loop over the base
            // types. Members other than properties and fields yield null here, which IsSession
            // refuses.
            if (type.GetMembers().Any(m => !m.IsStatic && IsSession((m as IPropertySymbol)?.Type ?? (m as IFieldSymbol)?.Type)))
                return true;
        }

        return false;
    }

    private static bool IsSession(ITypeSymbol? type) => type?.Name == "GameSession";

    /// <summary>Whether the method does anything after the statement, except what its usings and finally blocks do.</summary>
    private static bool IsFollowed(IOperation statement)
    {
        // Climbs from the statement to the blocks around it. In "if (a) { await b; } Run();"
        // nothing follows within the inner block, but Run() follows in the outer one, so the
        // answer is true. A finally block belongs to the try and not to a block on the way, so it
        // is passed over. The climb ends at the function that holds the statement.
        for (; statement.Parent is { } parent and not (IAnonymousFunctionOperation or ILocalFunctionOperation); statement = parent)
        {
            // The next round may run after the wait, even if the statement is the last in the
            // loop.
            if (parent is ILoopOperation)
                return true;
            if (parent is not IBlockOperation block)
                continue;
            // The declaration of a local function does nothing by itself, so it doesn't count as
            // what follows.
            IOperation? next = block.Operations.SkipWhile(o => o != statement).Skip(1).FirstOrDefault(o => o is not ILocalFunctionOperation);
            // A bare return ends the method, so it gives false even inside a loop; a return with a
            // value still evaluates something after the wait.
            if (next is not null)
                return next is not IReturnOperation { ReturnedValue: null };
        }

        return false;
    }
}

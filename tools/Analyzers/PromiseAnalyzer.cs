using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Tallbrook.Analyzers;

/// <summary>Refuses promises that nobody awaits or forgets, and awaits from which a method would never return.</summary>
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

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [s_dropped, s_neverResumed];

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
        while (value is IConditionalAccessOperation access)
            value = access.WhenNotNull;
        bool isDropped = value is not IAssignmentOperation assignment || assignment.Target is IDiscardOperation;
        if (isDropped && IsPromise(value.Type))
            context.ReportDiagnostic(Diagnostic.Create(s_dropped, value.Syntax.GetLocation()));
    }

    private static void CheckAwait(OperationAnalysisContext context)
    {
        ITypeSymbol? awaited = ((IAwaitOperation)context.Operation).Operation.Type;
        if ((IsPromise(awaited) || awaited?.Name == "TweenHandle") && !IsPromise(GetMethod(context)?.ReturnType))
            context.ReportDiagnostic(Diagnostic.Create(s_neverResumed, context.Operation.Syntax.GetLocation()));
    }

    private static IMethodSymbol? GetMethod(OperationAnalysisContext context)
    {
        for (IOperation? operation = context.Operation; operation is not null; operation = operation.Parent)
        {
            if (operation is IAnonymousFunctionOperation lambda)
                return lambda.Symbol;
            if (operation is ILocalFunctionOperation function)
                return function.Symbol;
        }

        return context.ContainingSymbol as IMethodSymbol;
    }

    private static bool IsPromise(ITypeSymbol? type) =>
        type is { Name: "Promise", ContainingNamespace: { Name: "Async", ContainingNamespace.Name: "Framework" } };
}

/*
 * Reports an error where OnCreated or OnStart of a component calls AddListener on the EventManager
 * from the static property Global. Initialize has CheckCall run for each invocation outside
 * generated code, and IsComponent decides whether the class around the call is a component.
 * Neither keeps anything between calls, which concurrent execution relies on.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Tallbrook.Analyzers;

/// <summary>Refuses listeners that a component adds to the global bus for good, since it would have to remember to take them back.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ListenerAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor s_outlives = new(
        "TALL004",
        "A listener that outlives its component",
        "Use Listen, which ends with the component; pairs of AddListener and RemoveListener are for what is heard only for a while",
        "Events",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [s_outlives];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterOperationAction(CheckCall, OperationKind.Invocation);
    }

    private static void CheckCall(OperationAnalysisContext context)
    {
        IInvocationOperation call = (IInvocationOperation)context.Operation;
        // ContainingSymbol is the member around the call, so a call in a lambda within OnStart
        // counts too, while one in a helper method that OnStart calls doesn't.
        if (call.TargetMethod is { Name: "AddListener", ContainingType.Name: "EventManager" }
            && call.Instance is IPropertyReferenceOperation { Property: { Name: "Global", IsStatic: true } }
            && context.ContainingSymbol is IMethodSymbol { Name: "OnCreated" or "OnStart" } method
            && IsComponent(method.ContainingType))
        {
            context.ReportDiagnostic(Diagnostic.Create(s_outlives, call.Syntax.GetLocation()));
        }
    }

    private static bool IsComponent(ITypeSymbol? type)
    {
        // Climbs from the class itself through its base types and ends with null above object.
        // Only the last two parts of the namespace are compared, Engine and Scene.
        while (type is not null and not { Name: "Component", ContainingNamespace: { Name: "Scene", ContainingNamespace.Name: "Engine" } })
            type = type.BaseType;
        return type is not null;
    }
}

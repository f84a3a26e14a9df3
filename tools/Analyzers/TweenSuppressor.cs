/*
 * Takes back the compiler's warning CS4014, about a call that isn't awaited, where the call gives
 * a TweenHandle. ReportSuppressions goes through the reported diagnostics, finds the expression
 * each one points at and asks the semantic model for its type. Other calls keep their warning.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Tallbrook.Analyzers;

/// <summary>Lets methods that wait start tweens without waiting for them: nothing of such a call can get lost.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class TweenSuppressor : DiagnosticSuppressor
{
    private static readonly SuppressionDescriptor s_runsByItself = new("TALL101", "CS4014", "A tween runs by itself.");

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions { get; } = [s_runsByItself];

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        foreach (Diagnostic diagnostic in context.ReportedDiagnostics)
        {
            SyntaxTree tree = diagnostic.Location.SourceTree!;
            // A diagnostic holds only a place, so the node is found by its span; where nested
            // nodes share that span, the innermost is taken.
            SyntaxNode call = tree.GetRoot(context.CancellationToken).FindNode(diagnostic.Location.SourceSpan, getInnermostNodeForTie: true);
            if (context.GetSemanticModel(tree).GetTypeInfo(call, context.CancellationToken).Type?.Name == "TweenHandle")
                context.ReportSuppression(Suppression.Create(s_runsByItself, diagnostic));
        }
    }
}

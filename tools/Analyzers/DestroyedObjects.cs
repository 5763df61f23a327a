namespace Zidaz.Analyzers;

using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

/// <summary>
/// Roslyn analyzer that reports null checks which don't recognize destroyed objects. A destroyed object equals null, but only for == on
/// its own type: ?., ??, ??= and null patterns miss it, and so does == null if the compiler doesn't know that the value is a StageObject.
/// Values just returned by a method, or by a property marked [Living], can't be destroyed yet.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedObjects : DiagnosticAnalyzer
{
    private const string Base = "Zidaz.StageObject";
    private const string Living = "LivingAttribute";

    private static readonly DiagnosticDescriptor Blind = new(
        "ZID001",
        "Destroyed objects pass this test",
        "{0} doesn't see that a {1} is destroyed: compare with == null, or ask its OrNull()",
        "Stage",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true
    );

    private static readonly DiagnosticDescriptor Unsure = new(
        "ZID002",
        "Destroyed objects pass this comparison",
        "== null doesn't see a destroyed object behind {0}: write \"is null\" if it can't be one, else StageObject.IsGone",
        "Stage",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true
    );

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Blind, Unsure);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(start =>
        {
            if (start.Compilation.GetTypeByMetadataName(Base) is not { } stageObject)
                return;
            var hiding = new Lazy<HashSet<ISymbol>>(() => FindInterfaces(start.Compilation, stageObject));
            start.RegisterSyntaxNodeAction(
                c => CheckBlind(c, stageObject, ((ConditionalAccessExpressionSyntax)c.Node).Expression, "?."),
                SyntaxKind.ConditionalAccessExpression
            );
            start.RegisterSyntaxNodeAction(
                c => CheckBlind(c, stageObject, ((BinaryExpressionSyntax)c.Node).Left, "??"),
                SyntaxKind.CoalesceExpression
            );
            start.RegisterSyntaxNodeAction(
                c => CheckBlind(c, stageObject, ((AssignmentExpressionSyntax)c.Node).Left, "??="),
                SyntaxKind.CoalesceAssignmentExpression
            );
            start.RegisterSyntaxNodeAction(
                c => CheckPattern(c, stageObject),
                SyntaxKind.ConstantPattern,
                SyntaxKind.RecursivePattern
            );
            start.RegisterSyntaxNodeAction(
                c => CheckComparison(c, stageObject, hiding),
                SyntaxKind.EqualsExpression,
                SyntaxKind.NotEqualsExpression
            );
        });
    }

    private static void CheckBlind(
        SyntaxNodeAnalysisContext context,
        INamedTypeSymbol stageObject,
        ExpressionSyntax asked,
        string how
    )
    {
        if (
            context.SemanticModel.GetTypeInfo(asked, context.CancellationToken).Type is { } type
            && IsOfStage(type, stageObject)
            && !IsLiving(context, asked, stageObject)
        )
            context.ReportDiagnostic(Diagnostic.Create(Blind, context.Node.GetLocation(), how, type.Name));
    }

    /// <summary>Reports "null" and "{ … }" anywhere in a pattern. Tests for a derived type are fine.</summary>
    private static void CheckPattern(SyntaxNodeAnalysisContext context, INamedTypeSymbol stageObject)
    {
        if (
            context.Node is ConstantPatternSyntax constant
            && !constant.Expression.IsKind(SyntaxKind.NullLiteralExpression)
        )
            return;
        if (context.Node is RecursivePatternSyntax { Type: not null })
            return;
        if (
            context.SemanticModel.GetOperation(context.Node, context.CancellationToken)
                is Microsoft.CodeAnalysis.Operations.IPatternOperation { InputType: { } type }
            && IsOfStage(type, stageObject)
            && !IsLiving(context, AskedBy(context.Node), stageObject)
        )
            context.ReportDiagnostic(Diagnostic.Create(Blind, context.Node.GetLocation(), "This pattern", type.Name));
    }

    /// <summary>Returns the expression before "is", or null inside a larger pattern.</summary>
    private static ExpressionSyntax? AskedBy(SyntaxNode pattern)
    {
        while (pattern.Parent is UnaryPatternSyntax or BinaryPatternSyntax or ParenthesizedPatternSyntax)
            pattern = pattern.Parent;
        return (pattern.Parent as IsPatternExpressionSyntax)?.Expression;
    }

    /// <summary>True if the expression can't return a destroyed object.</summary>
    private static bool IsLiving(
        SyntaxNodeAnalysisContext context,
        ExpressionSyntax? asked,
        INamedTypeSymbol stageObject
    )
    {
        while (asked is ParenthesizedExpressionSyntax inner)
            asked = inner.Expression;
        if (asked is ConditionalAccessExpressionSyntax access)
            asked = access.WhenNotNull;
        // A ?? expression is safe if both of its sides are.
        if (asked is BinaryExpressionSyntax { RawKind: (int)SyntaxKind.CoalesceExpression } either)
            return IsLiving(context, either.Left, stageObject) && IsLiving(context, either.Right, stageObject);
        // Method calls and "as" casts are safe.
        if (asked is InvocationExpressionSyntax or BinaryExpressionSyntax { RawKind: (int)SyntaxKind.AsExpression })
            return true;
        if (
            asked == null
            || context.SemanticModel.GetSymbolInfo(asked, context.CancellationToken).Symbol
                is not IPropertySymbol property
        )
            return false;
        if (property.OriginalDefinition.GetAttributes().Any(attribute => attribute.AttributeClass?.Name == Living))
            return true;
        // Read-only properties of the scene engine, such as an object's parent, are safe.
        return property.SetMethod == null
            && SymbolEqualityComparer.Default.Equals(property.ContainingAssembly, stageObject.ContainingAssembly);
    }

    private static void CheckComparison(
        SyntaxNodeAnalysisContext context,
        INamedTypeSymbol stageObject,
        Lazy<HashSet<ISymbol>> hiding
    )
    {
        var comparison = (BinaryExpressionSyntax)context.Node;
        var asked =
            comparison.Right.IsKind(SyntaxKind.NullLiteralExpression) ? comparison.Left
            : comparison.Left.IsKind(SyntaxKind.NullLiteralExpression) ? comparison.Right
            : null;
        if (asked == null || context.SemanticModel.GetTypeInfo(asked, context.CancellationToken).Type is not { } type)
            return;
        if (MayHide(type, stageObject, hiding))
            context.ReportDiagnostic(
                Diagnostic.Create(
                    Unsure,
                    context.Node.GetLocation(),
                    type.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat)
                )
            );
    }

    private static bool IsOfStage(ITypeSymbol type, INamedTypeSymbol stageObject)
    {
        if (type is ITypeParameterSymbol parameter)
            return parameter.ConstraintTypes.Any(bound => IsOfStage(bound, stageObject));
        for (var t = type; t != null; t = t.BaseType)
            if (SymbolEqualityComparer.Default.Equals(t, stageObject))
                return true;
        return false;
    }

    /// <summary>True for types that can hold a StageObject without the compiler knowing it.</summary>
    private static bool MayHide(ITypeSymbol type, INamedTypeSymbol stageObject, Lazy<HashSet<ISymbol>> interfaces) =>
        type.TypeKind switch
        {
            TypeKind.TypeParameter => !type.IsValueType
                && !IsOfStage(type, stageObject)
                && !((ITypeParameterSymbol)type).ConstraintTypes.Any(bound => bound.TypeKind == TypeKind.Class),
            TypeKind.Interface => interfaces.Value.Contains(type.OriginalDefinition),
            _ => type.SpecialType == SpecialType.System_Object,
        };

    /// <summary>Returns the interfaces that classes derived from StageObject implement, in the engine's assembly or in this one.</summary>
    private static HashSet<ISymbol> FindInterfaces(Compilation compilation, INamedTypeSymbol stageObject)
    {
        var found = new HashSet<ISymbol>(SymbolEqualityComparer.Default);
        Visit(compilation.Assembly.GlobalNamespace);
        Visit(stageObject.ContainingAssembly.GlobalNamespace);
        return found;

        void Visit(INamespaceOrTypeSymbol container)
        {
            foreach (var member in container.GetMembers().OfType<INamespaceOrTypeSymbol>())
            {
                if (member is INamedTypeSymbol { TypeKind: TypeKind.Class } type && IsOfStage(type, stageObject))
                    foreach (var one in type.AllInterfaces)
                        found.Add(one.OriginalDefinition);
                Visit(member);
            }
        }
    }
}

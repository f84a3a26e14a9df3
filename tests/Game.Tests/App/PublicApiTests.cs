/*
 * Reads the compiled assemblies with Mono.Cecil and checks that what Game shows to others carries
 * the PublicAPI mark exactly if nobody in the listed assemblies uses it. FindUsed turns their code
 * into a set of strings: full names of called methods, and event types with "sent" or "heard"
 * before them. FindMembers picks the members to judge, and the test looks each up in that set.
 */
using System.Text.Json.Serialization;
using JetBrains.Annotations;
using Mono.Cecil;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.App;

/// <summary>
/// The game offers more than it uses, for those who build on it. There the mark tells whoever follows the code that nobody goes on
/// from here.
/// </summary>
public sealed class PublicApiTests
{
    /// <summary>
    /// Game has to stay first, because the test judges the types of modules[0]. The others only
    /// count as users.
    /// </summary>
    private static readonly string[] s_users = ["Game", "LocalServices", "Gallery", "Player"];

    /// <summary>What data files name, they use.</summary>
    private static readonly string[] s_dataMarks = [nameof(DesignerAttribute), nameof(DesignerCallableAttribute), nameof(JsonPropertyNameAttribute)];

    [Fact]
    public void Only_what_the_game_never_uses_is_marked_as_there_for_others()
    {
        using DefaultAssemblyResolver resolver = new();
        resolver.AddSearchDirectory(AppContext.BaseDirectory);
        // The runtime's own folder is needed as well, so that references into the base library can
        // be resolved.
        resolver.AddSearchDirectory(Path.GetDirectoryName(typeof(object).Assembly.Location));
        ReaderParameters parameters = new() { AssemblyResolver = resolver };
        ModuleDefinition[] modules = [.. s_users.Select(name => ModuleDefinition.ReadModule(Path.Combine(AppContext.BaseDirectory, $"Tallbrook.{name}.dll"), parameters))];
        HashSet<string> used = [.. modules.SelectMany(static module => module.GetTypes()).SelectMany(FindUsed)];
        // A mark on the enclosing type covers its nested types, so those are left out.
        TypeDefinition[] types = [.. modules[0].GetTypes().Where(static type => IsVisible(type) && !IsMarked(type.DeclaringType))];

        // Equal truth values are the error: marked though used, or unmarked though unused. An
        // event counts as used only if it is both sent and heard, so one that is sent but never
        // heard needs the mark.
        string[] wrong =
        [
            .. types.Where(static type => IsEvent(type) && !type.IsInterface).Where(type => IsMarked(type) == (used.Contains($"sent {type.FullName}") && used.Contains($"heard {type.FullName}")))
                .Select(static type => type.FullName),
            .. types.Where(static type => !IsEvent(type)).SelectMany(type => FindMembers(type)
                .Where(member => (IsMarked(type) || IsMarked(member)) == GetMethods(member).Any(method => used.Contains(method.FullName)))
                .Select(static member => member.FullName)),
        ];

        Assert.True(wrong.Length == 0, $"Marked wrongly, or not marked:\n{string.Join('\n', wrong.Order())}");
    }

    private static IEnumerable<string> FindUsed(TypeDefinition type)
    {
        // A handler of an event, or what others make to handle it.
        foreach (TypeReference parent in type.Interfaces.Select(static implementation => implementation.InterfaceType).Append(type.BaseType))
        {
            // The first type argument of a generic base or interface counts as heard, so a type
            // that implements IHandler<Foo> would yield "heard Foo".
            if (parent is GenericInstanceType { GenericArguments: [var handled, ..] })
                yield return $"heard {handled.GetElementType().FullName}";
        }

        foreach (MethodDefinition user in type.Methods.Where(static method => method.HasBody))
        {
            foreach (object operand in user.Body.Instructions.Select(static instruction => instruction.Operand))
            {
                // A struct can be made without a constructor call, so an instruction that names a
                // type counts as sending it.
                if (operand is TypeReference made)
                    yield return $"sent {made.GetElementType().FullName}";
                // Skips operands that aren't methods, methods that can't be resolved, and a method
                // calling itself, which is no use by anyone else.
                if (operand is not MethodReference reference || reference.Resolve() is not { } method || method == user)
                    continue;
                yield return method.IsConstructor ? $"sent {method.DeclaringType.FullName}" : method.FullName;
                // A generic call such as Listen<Foo>() counts as hearing Foo, unless the name
                // begins with Send.
                if (reference is GenericInstanceMethod { GenericArguments: [var heard, ..] } && !method.Name.StartsWith("Send", StringComparison.Ordinal))
                    yield return $"heard {heard.GetElementType().FullName}";
            }
        }
    }

    /// <summary>Those that the type itself brings into the world.</summary>
    private static IEnumerable<IMemberDefinition> FindMembers(TypeDefinition type) =>
        type.Methods.Where(static method => !method.IsSpecialName && !method.IsConstructor).Concat<IMemberDefinition>(type.Properties).Concat(type.Events)
            .Where(member => GetMethods(member).Any(method => (method.IsPublic || method.IsFamily || method.IsFamilyOrAssembly) && (!method.IsVirtual || type.IsInterface) && !method.HasOverrides)
                && !HasMark(member, s_dataMarks) && !HasMark(member, "CompilerGeneratedAttribute"));

    /// <summary>
    /// Use of either accessor makes a property used, and OfType drops the one that is missing. For
    /// an event only adding a handler counts.
    /// </summary>
    private static IEnumerable<MethodDefinition> GetMethods(IMemberDefinition member) => member switch
    {
        MethodDefinition method => [method],
        PropertyDefinition property => new[] { property.GetMethod, property.SetMethod }.OfType<MethodDefinition>(),
        _ => [((EventDefinition)member).AddMethod],
    };

    /// <summary>
    /// A nested type is visible only if every type around it is visible too.
    /// </summary>
    private static bool IsVisible(TypeDefinition type) =>
        type.IsPublic || ((type.IsNestedPublic || type.IsNestedFamily || type.IsNestedFamilyOrAssembly) && IsVisible(type.DeclaringType));

    /// <summary>
    /// Follows interfaces up through their parents, so an interface derived from IEvent also makes
    /// its implementers events.
    /// </summary>
    private static bool IsEvent(TypeDefinition type) =>
        type.Interfaces.Any(static implementation => implementation.InterfaceType.Name == nameof(IEvent) || (implementation.InterfaceType.Resolve() is { } parent && IsEvent(parent)));

    /// <summary>
    /// Takes null because a type that isn't nested has no declaring type.
    /// </summary>
    private static bool IsMarked(IMemberDefinition? member) => member is not null && HasMark(member, nameof(PublicAPIAttribute));

    /// <summary>
    /// Compares simple names, so the attribute types themselves needn't be resolved.
    /// </summary>
    private static bool HasMark(IMemberDefinition member, params string[] names) => member.CustomAttributes.Any(attribute => names.Contains(attribute.AttributeType.Name));
}

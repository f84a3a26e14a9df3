/*
 * Starts the real game on a headless host and checks what its start leaves behind. xUnit makes a
 * new instance for each test, so the constructor starts a game for each and Dispose ends its host.
 * One test follows a value into the save file. The other two read the compiled assemblies and
 * compare the types and string literals found there with what the running game has registered.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Tallbrook.App;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.App;

public sealed partial class BootTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public BootTests() => TallbrookGame.Start(m_host.Host);

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void The_game_starts_with_its_values_and_services_and_saves_when_it_ends()
    {
        m_host.Step(100);
        Assert.True(BuildParameters.Instance.BuildNumberInt > 0);
        Assert.Equal(GlobalSaveFlushService.Instance, Service.Managers[^1]);
        Variable.Get<IntVariable>("Int_Gold").Value = 77;
        // Ending the host is what writes the save, so the file is read after this line.
        m_host.Host.Dispose();
        Assert.Contains("\"Int_Gold\":\"77\"", File.ReadAllText(Path.Combine(m_host.Platform.DataFolder, "saves", "android", "default.json")));
        Assert.Empty(m_host.TakeErrors(LogLevel.Warning));
    }

    [Fact]
    public void Every_service_is_started()
    {
        IEnumerable<Type> services = new[] { typeof(TallbrookGame), typeof(Service) }
            .SelectMany(t => t.Assembly.GetTypes()).Where(t => t.IsSubclassOf(typeof(Service)) && !t.IsAbstract);
        // Except leaves the types without a running instance, so a failure names the missing
        // services.
        Assert.Empty(services.Except(Service.Managers.Select(service => service.GetType())));
    }

    [Fact]
    public void Every_variable_that_code_names_is_there()
    {
        string[] names = [.. new[] { typeof(TallbrookGame), typeof(Variable) }.SelectMany(t => StringsOf(t.Assembly)).Where(s => VariableName().IsMatch(s))];
        // Guards the check below: Assert.All passes on an empty list, as it would get if the scan
        // found nothing.
        Assert.Contains("use_remote_config", names);
        Assert.All(names, name => Assert.NotNull(Variable.Get<Variable>(name)));
    }

    [GeneratedRegex("^(use_remote_config|(Int|Float|Bool|String|Long)_[A-Z][A-Za-z0-9_]*)$")]
    private static partial Regex VariableName();

    private static List<string> StringsOf(Assembly assembly)
    {
        using PEReader file = new(File.OpenRead(assembly.Location));
        MetadataReader metadata = file.GetMetadataReader();
        List<string> strings = [];
        // Handle 0 stands before the first literal of the heap, and a nil handle marks its end.
        for (UserStringHandle handle = metadata.GetNextHandle(MetadataTokens.UserStringHandle(0)); !handle.IsNil; handle = metadata.GetNextHandle(handle))
            strings.Add(metadata.GetUserString(handle));
        return strings;
    }
}

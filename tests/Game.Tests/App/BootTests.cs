using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Tallbrook.App;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Game.Tests.App;

public sealed partial class BootTests : IDisposable
{
    private readonly RecentLog m_log = new(capacity: 1000);
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tallbrook-");
    private readonly HeadlessPlatform m_platform;
    private readonly EngineHost m_host;

    public BootTests()
    {
        EngineLog.AddSink(m_log);
        m_platform = new HeadlessPlatform(m_folder.FullName);
        m_host = new EngineHost(m_platform);
        TallbrookGame.Start(m_host, TallbrookGame.FirstScene);
    }

    public void Dispose()
    {
        m_host.Dispose();
        EngineLog.RemoveSink(m_log);
        m_folder.Delete(recursive: true);
    }

    [Fact]
    public void The_game_starts_with_its_values_and_services_and_saves_when_it_ends()
    {
        for (int i = 0; i < 100; i++)
        {
            m_platform.WaitForFrame(m_host);
            m_host.Step();
        }

        Assert.True(BuildParameters.Instance.BuildNumberInt > 0);
        Assert.Equal(GlobalSaveFlushService.Instance, Service.Managers[^1]);
        Variable.Get<IntVariable>("Int_Gold").Value = 77;
        m_host.Dispose();
        Assert.Contains("\"Int_Gold\":\"77\"", File.ReadAllText(Path.Combine(m_folder.FullName, "saves", "android", "default.json")));
        Assert.DoesNotContain(m_log.Entries, entry => entry.Level >= LogLevel.Warning);
    }

    [Fact]
    public void Every_variable_that_code_names_is_there()
    {
        string[] names = [.. new[] { typeof(TallbrookGame), typeof(Variable) }.SelectMany(t => StringsOf(t.Assembly)).Where(s => VariableName().IsMatch(s))];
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
        for (UserStringHandle handle = metadata.GetNextHandle(MetadataTokens.UserStringHandle(0)); !handle.IsNil; handle = metadata.GetNextHandle(handle))
            strings.Add(metadata.GetUserString(handle));
        return strings;
    }
}

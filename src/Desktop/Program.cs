using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;

try
{
    using SdlWindow window = new("Tallbrook");
    using EngineHost host = new(new DesktopPlatform(window, DesktopPlatform.DefaultDataFolder("Tallbrook"), "0.1"));
    while (host.Platform.WaitForFrame(host))
        host.Step();
    return 0;
}
catch (DisplayException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}

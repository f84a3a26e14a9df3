using Tallbrook.Engine.Platform;

try
{
    using SdlWindow window = new("Tallbrook", 720, 1280);
    window.Present();
    return 0;
}
catch (DisplayException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}

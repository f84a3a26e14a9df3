using Tallbrook.Engine.Platform;

try
{
    using SdlWindow window = new("Tallbrook");
    window.Present();
    return 0;
}
catch (DisplayException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}

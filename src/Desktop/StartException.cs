namespace Tallbrook.Desktop;

/// <summary>The program can't do what it was started for. The message is for the player.</summary>
internal sealed class StartException(string message, Exception cause) : Exception(message, cause);

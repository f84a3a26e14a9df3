namespace Tallbrook.Engine.Platform;

/// <summary>Reads files, and bears with programs that hold one for a moment, such as virus scanners.</summary>
public static class PatientFile
{
    private const int MostTries = 20;
    private const int MsBetweenTries = 50;

    public static FileStream OpenRead(string path) => Read(path, File.OpenRead);

    public static byte[] ReadAllBytes(string path) => Read(path, File.ReadAllBytes);

    private static T Read<T>(string path, Func<string, T> read)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                return read(path);
            }
            catch (IOException) when (tries < MostTries && File.Exists(path))
            {
                Thread.Sleep(MsBetweenTries);
            }
        }
    }
}

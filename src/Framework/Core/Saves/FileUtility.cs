using System.Text;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

/// <summary>Simple work on files. Copying and deleting tell failures on the standard error stream only.</summary>
public static class FileUtility
{
    /// <summary>Files are written in the order in which they were asked for, and all before the engine ends.</summary>
    private static Task? s_lastWrite;

    /// <summary>Whether there is a file or folder at the path.</summary>
    public static bool Exists(string path) => Path.Exists(path);

    /// <summary>Replaces the content of the destination, also while either file is open elsewhere.</summary>
    public static void Copy(string sourcePath, string destinationPath)
    {
        string failure = $"Failed to open source file: {sourcePath}";
        try
        {
            using FileStream source = new(sourcePath, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            failure = $"Failed to open destination file: {destinationPath}";
            using FileStream destination = new(destinationPath, FileMode.Create, FileAccess.Write, FileShare.ReadWrite);
            string reading = $"Error occurred while reading the source file: {sourcePath}";
            string writing = $"Error occurred while writing to the destination file: {destinationPath}";
            Span<byte> block = stackalloc byte[16384];
            for (int length = -1; length != 0;)
            {
                failure = reading;
                length = source.Read(block);
                failure = writing;
                destination.Write(block[..length]);
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(failure);
        }
    }

    public static void Delete(string path)
    {
        try
        {
            if (File.Exists(path))
                File.Delete(path);
            else
                Console.Error.WriteLine($"Error deleting file: {path}");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"Exception deleting file: {exception.Message}");
        }
    }

    public static void WriteAllText(string filePath, string json, Encoding encoding) => File.WriteAllText(filePath, json, encoding);

    /// <summary>Writes in the background, or at once while the program ends. A failure is logged.</summary>
    public static async Promise WriteAllTextAsync(string filePath, string text, Encoding encoding)
    {
        if (Service.AppIsQuitting)
        {
            FinishWrites();
            WriteAllText(filePath, text, encoding);
            return;
        }

        if (s_lastWrite is null)
            StaticLifetimeUtility.RegisterDisposeCallback(FinishWrites);
        Task writing = s_lastWrite = (s_lastWrite ?? Task.CompletedTask).ContinueWith(_ => WriteAllText(filePath, text, encoding), TaskScheduler.Default);
        await writing.ConfigureAwait(false).ToPromise();
        if (writing.Exception is { } exception)
            Log.Exception(new IOException($"Failed to write text to file: {filePath}", exception));
    }

    private static void FinishWrites()
    {
        s_lastWrite?.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
        s_lastWrite = null;
    }
}

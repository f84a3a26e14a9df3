using System.Globalization;
using System.Text;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Platform;

/// <summary>
/// Appends the log to a file, each line at once, so that it tells the end of a crashed program. A full file becomes the
/// previous one, and the previous one before it goes.
/// </summary>
public sealed class FileLog(string path, Clock clock, long sizeLimit = FileLog.DefaultSizeLimit) : ILogSink, IDisposable
{
    private const long DefaultSizeLimit = 1 << 20;

    private readonly Lock m_lock = new();
    private FileStream? m_file;

    public string PreviousPath { get; } = path + ".previous";

    public void Write(in LogEntry entry)
    {
        string line = string.Create(CultureInfo.InvariantCulture, $"{clock.DeviceUtcNow:yyyy-MM-dd HH:mm:ss.fff} {entry}\n");
        lock (m_lock)
        {
            try
            {
                m_file ??= new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
                m_file.Write(Encoding.UTF8.GetBytes(line));
                if (m_file.Length >= sizeLimit)
                {
                    Close();
                    File.Move(path, PreviousPath, overwrite: true);
                }
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // A full disk must not stop the game; the next line tries again.
                Close();
            }
        }
    }

    public void Dispose()
    {
        lock (m_lock)
            Close();
    }

    private void Close()
    {
        m_file?.Dispose();
        m_file = null;
    }
}

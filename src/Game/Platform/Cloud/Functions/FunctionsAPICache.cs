/*
 * Keeps one answer per API name in a save file, which the constructor opens and reads. Write
 * stores answer, time and question together, and Read returns the answer while the question
 * matches and the age is below the caller's lifetime. Expire ends that early by removing the time
 * alone.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>The last answer of one function, kept on disk with the question that it answers.</summary>
internal sealed class FunctionsAPICache
{
    private const string ValueKey = "value";
    private const string TimestampKey = "timestamp";
    private const string QuestionKey = "args";

    private readonly string m_apiName;
    private readonly JsonSaveFile m_saveFile;

    public FunctionsAPICache(string apiName)
    {
        m_apiName = apiName;
        m_saveFile = new JsonSaveFile("fapi_" + apiName);
        m_saveFile.Open(read: true);
    }

    /// <returns>Null if there is no answer to this question that is younger than the lifetime.</returns>
    public string? Read(string question, long lifetimeMs)
    {
        // A missing timestamp counts as 0, so the age becomes the whole time since 1970, beyond
        // any ordinary lifetime. With a lifetime of 60,000, an age of 59,999 hits and 60,000
        // misses; a negative age, after the clock went back, misses too.
        long ageMs = TimeUtility.UnixMilliseconds - (m_saveFile.HasKey(TimestampKey) ? m_saveFile.ReadLong(TimestampKey) : 0);
        if (ageMs < 0 || ageMs >= lifetimeMs || m_saveFile.ReadString(QuestionKey) != question)
            return null;
        string? answer = m_saveFile.ReadString(ValueKey);
        if (answer is null)
            CloudLog.Report($"Function API TTL is not expired for {m_apiName} but cache is empty. {ageMs} < {lifetimeMs}");
        return answer;
    }

    public void Write(string question, string answer)
    {
        m_saveFile.WriteString(ValueKey, answer);
        m_saveFile.WriteLong(TimestampKey, TimeUtility.UnixMilliseconds);
        m_saveFile.WriteString(QuestionKey, question);
        m_saveFile.SaveToDisk();
    }

    public void Expire()
    {
        m_saveFile.DeleteKey(TimestampKey);
        m_saveFile.SaveToDisk();
    }
}

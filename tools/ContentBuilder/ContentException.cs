using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Tallbrook.ContentBuilder;

/// <summary>A fault in a content file, printed in the form that build tools turn into a link.</summary>
internal sealed class ContentException(string file, int line, int column, string message) : Exception(message)
{
    public ContentException(string file, string message)
        : this(file, 1, 1, message)
    {
    }

    /// <param name="where">The element or attribute at fault, read with line numbers.</param>
    public ContentException(string file, XObject where, string message)
        : this(file, ((IXmlLineInfo)where).LineNumber, ((IXmlLineInfo)where).LinePosition, message)
    {
    }

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{file}({line},{column}): error CONTENT: {Message}");
}

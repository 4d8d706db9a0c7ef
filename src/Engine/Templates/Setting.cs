using System.Xml;
using System.Xml.Linq;

namespace Zelk.Templates;

/// <summary>One value written in a template, with the place to blame when it is wrong.</summary>
internal sealed record Setting(string Name, string Value, string File, int Line)
{
    public static Setting Of(XAttribute attribute, string file) =>
        new(attribute.Name.LocalName, attribute.Value, file, ((IXmlLineInfo)attribute).LineNumber);

    /// <summary>Runs what uses the value; a value it can't use becomes an error with file and line.</summary>
    public void Guard(Action use)
    {
        try
        {
            use();
        }
        catch (FormatException exception)
        {
            throw new TemplateException(File, Line, $"{Name}: {exception.Message}");
        }
    }
}

namespace Zelk.Content;

/// <summary>One job on the content folder, run by its verb: `dotnet run --project tools/Content -- VERB`.</summary>
public interface IContentTask
{
    string Verb { get; }

    /// <summary>One line for the list of verbs.</summary>
    string Summary { get; }

    /// <summary>Tasks without a verb on the command line run in this order, lowest first.</summary>
    int Order { get; }

    /// <returns>False when it found something that must be mended.</returns>
    bool Run(ContentFolder content);
}

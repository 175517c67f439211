namespace Ironvale.Engine;

/// <summary>What content readers need from their environment: access to other files and error reporting.</summary>
public interface IContent
{
    /// <summary>Looks up an asset by name. Returns true with a null asset if it exists but is currently unavailable.</summary>
    bool TryFind(ContentNode name, Type kind, out EngineObject? asset);

    /// <summary>Returns the source of another template, to derive from or nest it; null if there is no such template.</summary>
    ContentNode? TemplateText(ContentNode name);

    /// <summary>Records an error. Reading continues and the invalid value keeps its default.</summary>
    void Report(ContentException problem);

    /// <summary>Runs one read step; an error is reported and skips only this step.</summary>
    void Try(Action read)
    {
        try
        {
            read();
        }
        catch (ContentException problem)
        {
            Report(problem);
        }
    }
}

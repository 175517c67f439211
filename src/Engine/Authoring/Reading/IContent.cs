namespace Ironvale.Engine;

/// <summary>What the readers of content files need from outside: other files, and somebody to tell of faults.</summary>
public interface IContent
{
    /// <summary>Looks an asset up by the name that a file gives. True with none: it exists but can't be had now.</summary>
    bool TryFind(ContentNode name, Type kind, out EngineObject? asset);

    /// <summary>The text of another template, to build on it; none when there is none.</summary>
    ContentNode? TemplateText(ContentNode name);

    /// <summary>Takes note of a fault. Reading goes on; the value at fault keeps its default.</summary>
    void Report(ContentException problem);

    /// <summary>Reads a part; a fault in it costs only this part.</summary>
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

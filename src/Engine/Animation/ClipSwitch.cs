namespace Ironvale.Engine;

/// <summary>Shows and hides an object during a clip.</summary>
/// <param name="Name">Name of the joint, or its path from the animator's object.</param>
/// <param name="RenderersOnly">Disables only the renderers; the objects stay active.</param>
/// <param name="Keys">Times in seconds and the state from then on.</param>
public sealed record ClipSwitch(string Name, bool RenderersOnly, (float Time, bool On)[] Keys)
{
    public bool At(float time)
    {
        bool on = Keys[0].On;
        foreach ((float start, bool next) in Keys)
        {
            if (start > time)
                break;

            on = next;
        }

        return on;
    }
}

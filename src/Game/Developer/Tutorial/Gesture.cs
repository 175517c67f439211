namespace Ironvale.Game.Developer;

/// <summary>A drag between two pixels, or a click if they are the same.</summary>
public readonly record struct Gesture(Vector2 From, Vector2 To)
{
    private const int DRAG_FRAMES = 8;

    public static Gesture Click(Vector2 point) => new(point, point);

    /// <summary>Queues it as simulated input.</summary>
    public void Perform()
    {
        Input.Inject.Move(From);
        Input.Inject.Press();
        for (int frame = 1; To != From && frame <= DRAG_FRAMES; frame++)
            Input.Inject.Move(Vector2.Lerp(From, To, (float)frame / DRAG_FRAMES));
        Input.Inject.Release();
    }
}

/*
 * Gives callers the camera and the marker, and can empty the marker by destroying what stands
 * under it.
 */
namespace Ironvale.Game;

/// <summary>An off-screen camera and the marker under which the model that it films is placed.</summary>
public sealed class Unit3DRoom : Behaviour
{
    [Authored] public Camera? UnitCamera { get; private set; }
    [Authored] public SceneObject? UnitPositionDummy { get; private set; }

    public Camera? GetCamera() => UnitCamera;

    public SceneObject? GetDummy() => UnitPositionDummy;

    public void ClearModel()
    {
        // Without a marker the loop runs over an empty list, so nothing happens.
        foreach (Transform model in UnitPositionDummy?.Transform.Children ?? [])
            World.Destroy(model.Object);
    }

    protected override void WhenCreated()
    {
        // Missing references are logged without stopping, so both getters can return null.
        if (UnitCamera == null)
            Log.Error("Unit3DRoom.WhenCreated() m_UnitCamera is null");
        if (UnitPositionDummy == null)
            Log.Error("Unit3DRoom.WhenCreated() m_UnitPositionDummy is null");
    }
}

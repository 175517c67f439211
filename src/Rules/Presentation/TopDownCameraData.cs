namespace Ironvale.Rules;

/// <summary>How far the camera may pan and zoom, and where it starts.</summary>
[Sheet("CameraPositionData")]
public sealed class TopDownCameraData : IDataDictItem<string>
{
    public string CameraZoneID = "";
    public float MaxX;
    public float MaxZ;
    public float MinZ;
    public float MinZoom;
    public float DefaultZoom;
    public float MaxZoom;
    public float XPosition;
    public float ZPosition;

    public string GetID() => CameraZoneID;
}

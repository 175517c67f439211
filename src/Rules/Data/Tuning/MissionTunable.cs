/*
 * Holds one mission setting, a float under a string id, as a row for MissionTunableDB.
 */
namespace Ironvale.Rules;

/// <summary>A setting of the missions.</summary>
[Sheet(JSON_NAME)]
public sealed class MissionTunable : IDataDictItem<string>
{
    public const string JSON_NAME = "MissionTunables";

    public string m_ID = "";
    public float m_Value;

    public string GetID() => m_ID;
}

/*
 * Places one starting building on the ground plane, at height 0, by its full card name.
 */
using System.Numerics;

namespace Ironvale.Rules;

/// <summary>A building that every base starts with, at a fixed position.</summary>
[Sheet("StartingBuildings")]
public sealed class StartingBuildings : IDataDictItem<string>
{
    [CardLink(CardKinds.Building, CardForm.Full, Required = true)] public string m_ID = "";
    public int BuildingID = CardData.INVALID_ID;
    public float X;
    public float Z;

    public Vector3 Position => new(X, 0, Z);

    public string GetID() => m_ID;

    /// <summary>
    /// Sets the name and the id derived from it together; assigning m_ID alone leaves BuildingID
    /// unchanged.
    /// </summary>
    [Column("m_ID")]
    public void SetID(string id)
    {
        m_ID = id;
        BuildingID = NameId.Of(id);
    }
}

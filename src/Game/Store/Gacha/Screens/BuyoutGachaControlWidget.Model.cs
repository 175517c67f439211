/*
 * Builds the 3D view of the final prize. CreateUnitModel wakes the room, gives its camera to the
 * image and starts loading the card's bundle; CreateUnitModelInternal places the model once the
 * load is done. Room, card and bundle handle are kept between refreshes, so a card already on
 * stage isn't loaded again.
 */
using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows the final prize on a stage of its own.</summary>
public sealed partial class BuyoutGachaControlWidget
{
    [Authored] private CameraView m_3DImage = null!;

    /// <summary>One for each faction; a room brings its own lighting.</summary>
    [Authored] private Unit3DRoom[] m_RoomPrefabs = [];

    private Unit3DRoom? m_Unit3DRoom;
    private CardData? m_FinalCardData;
    private BundleAssetHandle<Template>? m_UnitBundle;

    /// <summary>Releases lighting and camera at once, since a crate's room may need them before the page has faded.</summary>
    public void HideRoom()
    {
        // Closing the page and disabling the widget both lead here, so a call without a running
        // room must do nothing.
        if (m_Unit3DRoom is not { IsRunning: true })
            return;
        m_Unit3DRoom.Object.Active = false;
        TopDownCameraManager.SetActive(true, m_3DImage.Camera!);
    }

    protected override void WhenDisabled() => HideRoom();

    protected override void WhenDestroyed()
    {
        m_UnitBundle?.Unload();
        if (m_Unit3DRoom.Exists())
            World.Destroy(m_Unit3DRoom.Object);
    }

    private void CreateUnitModel(CardData? card)
    {
        m_3DImage.Object.Active = card != null;
        if (card == null)
        {
            Log.Error("CreateUnitModel is failed : cardData is null");
            return;
        }

        // The room is copied once and kept: prefab 0 for Brask, 1 for any other faction.
        m_Unit3DRoom ??= World.Copy(m_RoomPrefabs[Faction == Faction.Brask ? 0 : 1]);
        m_Unit3DRoom.Object.Active = true;
        m_3DImage.Camera = m_Unit3DRoom.GetCamera();
        TopDownCameraManager.SetActive(false, m_3DImage.Camera!);
        // m_FinalCardData is set only once the model stands in the room, so a card still loading
        // doesn't match and is loaded anew.
        if (card == m_FinalCardData)
            return;

        // The old model leaves the room before the bundle it came from is unloaded.
        m_Unit3DRoom.ClearModel();
        m_FinalCardData = null;
        m_UnitBundle?.Unload();
        m_UnitBundle = card is SoldierData soldier
            ? BraskABM.LoadUnitBundleAsset<Template>(BraskABM.UnitBundleAssetType.Store, soldier)
            : BraskABM.Instance.LoadAssetAsyncFromCatalog<Template>(card.m_Name + "_Inv");
        if (m_UnitBundle == null)
            Log.Error("CreateUnitModelInternal is failed : m_UnitBundle is null");
        else
            Run(CreateUnitModelInternal(card, m_UnitBundle, m_Unit3DRoom));
    }

    private IEnumerator CreateUnitModelInternal(CardData card, BundleAssetHandle<Template> handle, Unit3DRoom room)
    {
        yield return Wait.Until(handle.IsDone);
        // A later call has replaced the handle during the wait, so this model must not enter the
        // room.
        if (handle != m_UnitBundle)
            yield break;
        if (handle.GetAsset() is not { } model)
        {
            Log.Error("CreateUnitModelInternal is failed : m_UnitInstance is null");
            yield break;
        }

        room.Get<UnitCollectionRoom>()!.Present(model, (SquadData)card);
        m_FinalCardData = card;
    }
}

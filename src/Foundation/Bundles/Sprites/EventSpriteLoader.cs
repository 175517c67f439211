/*
 * Starts the loading of event images while a mode loads, then hands them out by id. LoadingUpdate
 * walks the enabled events and, through LoadEventSprites, asks for each one's main image, its
 * currencies' sprites and two images for each of its progression components, then waits for the
 * asset manager. The handles sit in four tables, one per kind of image, which the static getters
 * read through Find. Call the getters once IsDoneLoading is true, and only in the base or on the
 * world map, as the tables stay empty in other modes.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Preloads the sprites of the events, their tokens and their tracks; the next event can start at any moment.</summary>
public sealed class EventSpriteLoader : BaseLoadingBehaviour
{
    private const string CURRENCY_BUNDLE = "sprites/event_currency";
    private const string EVENT_MAIN_IMAGE_BUNDLE = "sprites/event_main_image";
    /// <summary>
    /// Both kinds of main image share a bundle but not a table, as one is looked up by event id and
    /// the other by progression component id.
    /// </summary>
    private const string PROGRESSION_MAIN_IMAGE_BUNDLE = EVENT_MAIN_IMAGE_BUNDLE;
    private const string PROGRESSION_POINTS_IMAGE_BUNDLE = "sprites/event_points_image";

    private static EventSpriteLoader? s_Singleton;

    private readonly SpriteTable<string> m_CurrencySpriteHandles = [];
    private readonly SpriteTable<string> m_EventMainImageSpriteHandles = [];
    private readonly SpriteTable<string> m_ProgressionMainImageSpriteHandles = [];
    private readonly SpriteTable<string> m_PointsImageSpriteHandles = [];

    public static bool Exists() => s_Singleton.Exists();

    public static bool IsDoneLoading() => s_Singleton.Exists() && s_Singleton.IsLoadingFinished;

    public static EventSpriteLoader? Get()
    {
        if (!IsDoneLoading())
            Log.Error("EventSpriteLoader.Get() The event sprite loader is accessed before it has finished loading");
        // An early call is logged but still gets the loader, whose tables may lack entries or hold
        // unfinished loads. Null means that no loader exists.
        return Exists() ? s_Singleton : null;
    }

    /// <summary>The sprite of the running event's token, or else of any event's that uses this currency; null for other currencies.</summary>
    public static Sprite? GetCurrencySprite(CurrencyType type) =>
        EventCurrencyDB.Instance.GetEventCurrency(type, ServerTime.UtcNow) is { } token ? GetCurrencySprite(token.ID) : null;

    public static Sprite? GetCurrencySprite(string currencyID) =>
        Find("GetCurrencySprite", currencyID, static loader => loader.m_CurrencySpriteHandles);

    public static Sprite? GetEventMainImageSprite(string eventID) =>
        Find("GetEventMainImageSprite", eventID, static loader => loader.m_EventMainImageSpriteHandles);

    public static Sprite? GetProgressionMainImageSprite(string componentID) =>
        Find("GetProgressionMainImageSprite", componentID, static loader => loader.m_ProgressionMainImageSpriteHandles);

    public static Sprite? GetProgressionPointsImageSprite(string componentID) =>
        Find("GetProgressionPointsImageSprite", componentID, static loader => loader.m_PointsImageSpriteHandles);

    protected override void WhenCreated() => s_Singleton = this;

    protected override IEnumerator LoadingUpdate()
    {
        if (Modes.Current is not (GameMode.Base or GameMode.WorldMap))
            yield break;
        foreach (EventData row in EventDataDB.GetValues().Where(static row => row.Enabled))
            LoadEventSprites(row);
        // The calls above only start loads, so the manager is polled until it reports none.
        while (BraskABM.Instance.IsLoading)
            yield return null;
    }

    /// <summary>
    /// The table is chosen by a delegate because the loader is known only after Get has checked it.
    /// An id without an entry logs an error, whereas an entry with a null handle gives null without
    /// a log.
    /// </summary>
    private static Sprite? Find(string operation, string id, Func<EventSpriteLoader, SpriteTable<string>> family)
    {
        if (Get() is not { } loader)
            Log.Error($"EventSpriteLoader.{operation}() Doesnt exist");
        else if (family(loader).TryGetValue(id, out BundleAssetHandle<Sprite>? handle))
            return handle?.GetAsset();
        else
            Log.Error($"EventSpriteLoader.{operation}() Image not loaded for {id}");
        return null;
    }

    private void LoadEventSprites(EventData row)
    {
        LoadEventMainImage(row);
        foreach (EventCurrency currency in EventCurrencyDB.Instance.ByEventID(row.ID))
            LoadCurrencySprite(currency);
        foreach (ProgressionComponent track in ProgressionComponentDB.Instance.ByEventID(row.ID))
        {
            LoadProgressionMainImage(track);
            LoadProgressionPointsImage(track);
        }
    }

    private void LoadEventMainImage(EventData row)
    {
        // The side is read during loading and only its image is stored, so look-ups keep returning
        // that one even if Played.Side changes later.
        bool isBrask = Played.Side == Faction.Brask;
        Load(m_EventMainImageSpriteHandles, EVENT_MAIN_IMAGE_BUNDLE, row.ID, isBrask ? row.MainImageBrask : row.MainImageSkarn,
            "EventData with ID {0} does not have a MainImage set!");
    }

    private void LoadCurrencySprite(EventCurrency row) => Load(
        m_CurrencySpriteHandles, CURRENCY_BUNDLE, row.ID, row.CurrencySprite, "EventCurrency with ID {0} is empty. This is not supported!");

    private void LoadProgressionMainImage(ProgressionComponent row) => Load(
        m_ProgressionMainImageSpriteHandles, PROGRESSION_MAIN_IMAGE_BUNDLE, row.ID, row.MainImage,
        "ProgressionComponent with ID {0} does not have a MainImage set!");

    private void LoadProgressionPointsImage(ProgressionComponent row) => Load(
        m_PointsImageSpriteHandles, PROGRESSION_POINTS_IMAGE_BUNDLE, row.ID, row.PointsImage,
        "ProgressionComponent with ID {0} does not have a PointsImage set!");

    private static void Load(SpriteTable<string> table, string bundle, string id, string image, string problem)
    {
        // An empty name leaves the id out of the table, so a later look-up of it logs an error as
        // well.
        if (image.Length == 0)
            Log.Error(string.Format(problem, id));
        else
            table.LoadFrom(bundle, id, image);
    }
}

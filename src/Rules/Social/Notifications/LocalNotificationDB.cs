/*
 * Keys the notifications by their NotificationID; DataBase does the rest.
 */
namespace Ironvale.Rules;

public sealed class LocalNotificationDB : DataBase<LocalNotificationData, string>;

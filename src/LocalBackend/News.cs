using System.Globalization;
using Quorvane.Economy;

namespace Quorvane.LocalBackend;

/// <summary>The operators' news for this version, and the coupons that come with it.</summary>
internal static class News
{
    private const long InitialUses = 1_000_000;

    private static readonly DataPath Notices = (DataPath)"Notices" / "notice" / "list";
    private static readonly DataPath Coupons = (DataPath)"Live" / "Server" / "Group" / "Reward" / "Coupon" / "Publish";

    public static void Publish(Transaction transaction, DocumentCipher cipher)
    {
        var rows = DataLoader.DataLoad<Row>("Data/News");
        Leaves.Write(transaction, Notices, rows.ToDictionary(static row => row.Id, static object? (row) => new Map
        {
            ["title"] = ToMap(row.Title),
            ["text"] = ToMap(row.Text),
            ["createdAt"] = row.Time,
            ["updatedAt"] = row.Time,
        }));
        foreach (var row in rows.Where(static row => row.Coupon is not null))
        {
            // Encrypted again each time: damage may have destroyed the key.
            var coupon = EncryptCoupon(row, cipher, transaction.Now);
            coupon["Remain"] = transaction.ReadMap(Coupons / row.Coupon!)?.GetValueOrDefault("Remain") as long? ?? InitialUses;
            transaction.Write(Coupons / row.Coupon!, coupon);
        }
    }

    private static Map TitlesOf(Row row) => Enum.GetValues<LanguageCode>()
        .ToDictionary(static language => language.ToString(), object? (language) => new Map { ["Title"] = row.Title.TextIn(language) });

    private static Map ToMap(NoticeTitle text) => new(text.Select(static entry => KeyValuePair.Create(entry.Key, (object?)entry.Value)));

    private static Map EncryptCoupon(Row row, DocumentCipher cipher, long now)
    {
        var coupon = new Coupon
        {
            Code = row.Coupon,
            End = TimeUtils.MaxTime,
            Rewards = [new MailReward(new CurrencyItem(CurrencyType.Gem, row.Gems))],
        };
        return new Map { ["Data"] = cipher.Encrypt(DataConvertManager.ObjectToString(coupon), now), ["Time"] = now, ["Lan"] = TitlesOf(row) };
    }

    private sealed record Row(string Id, string Day, NoticeTitle Title, NoticeTitle Text, string? Coupon, int Gems)
    {
        public long Time => DateTimeOffset.Parse(Day + "Z", CultureInfo.InvariantCulture).ToUnixTimeMilliseconds();
    }
}

using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>The first character to reach a milestone holds its honor for good.</summary>
internal static class HonorFunction
{
    private static readonly DataPath Honors = (DataPath)"Honor" / "honor";

    public static ResData Set(Request request)
    {
        if (request.Arguments.GetValueOrDefault("data") is not IReadOnlyDictionary<string, object?> data)
            return request.Refuse(ResCode.MissingData, "The record of the holder is missing.");
        if (HonorContentTypeExtension.AllSlots.All(honor => honor.Key != request.GetText("type")))
            return request.Refuse(ResCode.MissingData, "There is no such honor.");
        var record = (Map)Values.Normalize(data, null, request.Transaction.Now)!;
        if (record.GetValueOrDefault("numberId") is not long numberId || !Characters.IsOwner(request.Transaction, request.Uid, Characters.ToText(numberId)))
            return request.Refuse(ResCode.UserNotMatched, "notYourAccount");

        var slot = Honors / request.GetText("serverKey") / request.GetText("type");
        if (Leaves.Read(request.Transaction, slot) is not null)
            return request.Refuse(ResCode.Error, "The honor is already taken.");
        record["uid"] = request.Uid;
        record["recordTime"] = request.Transaction.Now;
        Leaves.Write(request.Transaction, slot, record);
        return request.Done();
    }
}

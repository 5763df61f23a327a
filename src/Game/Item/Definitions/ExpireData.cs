namespace DEZidaz.Item;

public record ExpireData(DateTime mExpireDate, int mFrequency);
